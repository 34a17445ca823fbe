using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Framework;

/// <summary>A button that switches the music or the sounds on and off, for every screen that has one.</summary>
public sealed class AudioSwitch(Func<bool> isOff) : Component
{
    private static VxPlayerSettings Settings => VxPlayerSettings.instance;

    public static SceneObject Music(UiBox box) =>
        With(
            Looks.Switch("ui/music", box, static isOn => Settings.isMusicOff = !isOn),
            static () => Settings.isMusicOff
        );

    public static SceneObject Sounds(UiBox box) =>
        With(
            Looks.Switch("ui/sound", box, static isOn => Settings.isSoundFXOff = !isOn),
            static () => Settings.isSoundFXOff
        );

    protected override void OnEnable() => Object.Get<Toggle>()!.IsOn = !isOff();

    private static SceneObject With(SceneObject button, Func<bool> isOff)
    {
        button.Add(new AudioSwitch(isOff));
        return button;
    }
}
