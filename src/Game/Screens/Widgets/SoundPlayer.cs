using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a sound for a button. The game doesn't use it: the action of a button plays the sound.</summary>
public sealed class SoundPlayer : Component
{
    public VxSoundSystem.SFXType soundType { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    public void ButtonCallback_OnClick() => VxSoundSystem.Play(soundType);
}
