using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Framework;

/// <summary>
/// A button that switches the music or the sound effects on and off. It is blue if they are on, and gray and crossed
/// out if they are off.
/// </summary>
public sealed class ToggleSoundsButton : Component
{
    private readonly SoundType soundType;
    private readonly SceneObject onStyle;
    private readonly SceneObject offStyle;

    private ToggleSoundsButton(SoundType soundType, string icon)
    {
        this.soundType = soundType;
        onStyle = CreateStyle("ui/button-blue", icon);
        offStyle = CreateStyle("ui/button-gray", icon + "-off");
    }

    public bool isOff
    {
        get => soundType == SoundType.Music ? Settings.isMusicOff : Settings.isSoundFXOff;
        set
        {
            if (soundType == SoundType.Music)
            {
                Settings.isMusicOff = value;
            }
            else
            {
                Settings.isSoundFXOff = value;
            }
        }
    }

    private static VxPlayerSettings Settings => VxPlayerSettings.instance;

    public static SceneObject Music(UiBox box) => Create(SoundType.Music, "ui/music", box);

    public static SceneObject Sounds(UiBox box) => Create(SoundType.SoundFx, "ui/sound", box);

    public void ButtonCallback_OnClick()
    {
        isOff = !isOff;
        UpdateVisualState();

        // This sound tells the player whether sound effects are on now.
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
    }

    public void UpdateVisualState()
    {
        onStyle.SetActive(!isOff);
        offStyle.SetActive(isOff);
    }

    protected override void OnEnable() => UpdateVisualState();

    private static SceneObject Create(SoundType soundType, string icon, UiBox box)
    {
        ToggleSoundsButton button = new(soundType, icon);
        return Ui.Node(
            "Switch " + icon,
            box,
            button,
            new Button(button.ButtonCallback_OnClick),
            button.onStyle,
            button.offStyle
        );
    }

    private static SceneObject CreateStyle(string ground, string icon) =>
        Ui.Node(
            ground,
            UiBox.Fill(),
            new Image(ground) { HasShadow = true },
            Widgets.Icon(icon, UiBox.Fill(left: 26, bottom: 36, right: 26, top: 22))
        );

    /// <summary>The sounds that a button switches.</summary>
    public enum SoundType
    {
        Music = 0,
        SoundFx = 1,
    }
}
