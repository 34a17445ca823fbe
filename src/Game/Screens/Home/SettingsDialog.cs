using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Switches the music and the sounds.</summary>
public sealed class SettingsDialog : UILayer
{
    public static SceneObject Create() =>
        Ui.Node(
            "Settings",
            UiBox.Fill(),
            new SettingsDialog { escToGoBack = true },
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(820, 640),
                Looks.Ribbon(
                    new Label("Settings", TextStyles.Raised(84, Palette.DeepBlue)),
                    UiBox.Top(640, 156, down: -58)
                ),
                Looks.CloseButton(static () => NavigationManager.instance?.Pop()),
                Field("Music", AudioSwitch.Music(UiBox.Top(220, 220)), right: -165),
                Field("Sounds", AudioSwitch.Sounds(UiBox.Top(220, 220)), right: 165)
            ),
            Developers()
        );

    public static void Show()
    {
        NavigationManager? screens = NavigationManager.instance;
        screens?.Push(screens.GetObject<SettingsDialog>(), isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    /// <summary>What only a developer's build shows.</summary>
    private static SceneObject[] Developers() =>
        ConfigBase.instance.debug
            ? [Looks.BlueButton("Level editor", UiBox.Bottom(560, 150, up: 200), LevelEditorScene.Show)]
            : [];

    private static SceneObject Field(string name, SceneObject button, float right) =>
        Ui.Node(
            name,
            UiBox.Middle(300, 330, right, up: -25),
            button,
            Looks.Text(name, TextStyles.OnCream(56), UiBox.Bottom(300, 80))
        );
}
