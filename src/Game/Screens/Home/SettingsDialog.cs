using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Switches the music and the sounds.</summary>
public sealed class SettingsDialog : UILayer
{
    private readonly SceneObject music = MakeSwitch("ui/music", on => VxPlayerSettings.instance.isMusicOff = !on);
    private readonly SceneObject sounds = MakeSwitch("ui/sound", on => VxPlayerSettings.instance.isSoundFXOff = !on);

    public static SceneObject Create()
    {
        SettingsDialog dialog = new() { escToGoBack = true };
        return Ui.Node(
            "Settings",
            UiBox.Fill(),
            dialog,
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(820, 640),
                Looks.Ribbon(
                    new Label("Settings", TextStyles.Raised(84, Palette.DeepBlue)),
                    UiBox.Top(640, 156, down: -58)
                ),
                Looks.CloseButton(() => NavigationManager.instance?.Pop()),
                Field("Music", dialog.music, right: -165),
                Field("Sounds", dialog.sounds, right: 165)
            )
        );
    }

    public static void Show()
    {
        NavigationManager? screens = NavigationManager.instance;
        screens?.Push(screens.GetObject<SettingsDialog>(), isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    protected override void OnEnable()
    {
        music.Get<Toggle>()!.IsOn = !VxPlayerSettings.instance.isMusicOff;
        sounds.Get<Toggle>()!.IsOn = !VxPlayerSettings.instance.isSoundFXOff;
    }

    private static SceneObject MakeSwitch(string icon, Action<bool> changed) =>
        Looks.Switch(icon, UiBox.Top(220, 220), changed);

    private static SceneObject Field(string name, SceneObject button, float right) =>
        Ui.Node(
            name,
            UiBox.Middle(300, 330, right, up: -25),
            button,
            Looks.Text(name, TextStyles.OnCream(56), UiBox.Bottom(300, 80))
        );
}
