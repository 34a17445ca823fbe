using Corvella;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The scene of the level editor, which has the editor in place of the home screen.</summary>
public static class LevelEditorScene
{
    public const string Name = "LevelEditor";

    public static void DefineIn(SceneList scenes, string levelsFolder) =>
        scenes.Define(
            Name,
            scene => scene.Add(MainScene.Create(LevelEditorScreen.Create(new LevelFolder(levelsFolder))))
        );

    public static void Show() => Host.Current.Scenes.Load(Name);

    /// <summary>
    /// Returns the folder with the original levels if the game runs in its source folder, since the next build would
    /// overwrite the copies.
    /// </summary>
    public static string SourceOf(string builtLevels)
    {
        for (DirectoryInfo? folder = new(builtLevels); folder is not null; folder = folder.Parent)
        {
            if (File.Exists(Path.Combine(folder.FullName, "Corvella.slnx")))
            {
                return Path.Combine(folder.FullName, "assets", "levels");
            }
        }

        return builtLevels;
    }
}
