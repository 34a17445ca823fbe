using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>A sound for a button to play. The game doesn't use it: what a button does makes its sound.</summary>
public sealed class SoundPlayer : Component
{
    public VxSoundSystem.SFXType soundType { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    public void ButtonCallback_OnClick() => VxSoundSystem.Play(soundType);
}
