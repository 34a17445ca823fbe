using Corvella.Engine;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>The scene in which levels are made: the editor in place of the home screen.</summary>
public static class LevelEditorScene
{
    public const string Name = "LevelEditor";

    public static void DefineIn(SceneList scenes, string levelsFolder) =>
        scenes.Define(
            Name,
            scene => scene.Add(MainScene.Create(LevelEditorScreen.Create(new LevelFolder(levelsFolder))))
        );

    public static void Show() => Host.Current.Scenes.Load(Name);
}
