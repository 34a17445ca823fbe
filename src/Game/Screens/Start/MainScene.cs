using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>The scene that holds all screens, and the screen stack over them.</summary>
public static class MainScene
{
    public const string Name = "MainUI";

    /// <param name="scenes">Where the scene will be found by its name.</param>
    /// <param name="codeIsWarm">The message code, which the player's record needs, is compiled meanwhile.</param>
    public static void DefineIn(SceneList scenes, Task codeIsWarm) =>
        scenes.Define(Name, scene => Make(scene, codeIsWarm));

    private static IEnumerable<float> Make(Scene scene, Task codeIsWarm)
    {
        while (!codeIsWarm.IsCompleted)
        {
            yield return 0.2f;
        }

        VxPlayerSettings settings = VxPlayerSettings.instance;
        ConfigBase.SetAudioMixerValues(settings.isMusicOff, settings.isSoundFXOff);
        yield return 0.5f;

        scene.Add(Create());
        yield return 1;
    }

    private static SceneObject Create()
    {
        SceneObject camera = new("Camera") { Components = [new Camera { Background = Color.FromHex("#79CBEC") }] };
        SceneObject sounds = new("Sounds") { Components = [new VxSoundSystem()] };
        SceneObject home = HomeScreen.Create();
        SceneObject[] screens = [home];
        SceneObject[] dialogs = [SettingsDialog.Create(), PreGameDialog.Create(), WinScreen.Create(), Dialog.Create()];
        NavigationManager stack = new()
        {
            layerToLoadAtStart = home.Name,
            objectsList =
            [
                new(camera, isScreen: false),
                new(sounds, isScreen: false),
                .. screens.Concat(dialogs).Select(static screen => new NavigationManager.ObjectDefinition(screen)),
            ],
        };
        return new SceneObject(Name)
        {
            Components = [stack],
            Children = [camera, sounds, Ui.Node("Canvas", UiBox.Middle(1080, 1920), new Canvas(), screens, dialogs)],
        };
    }
}
