using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>A sound for a button to play.</summary>
public sealed class SoundPlayer : Component
{
    public VxSoundSystem.SFXType soundType { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    public void ButtonCallback_OnClick() => VxSoundSystem.Play(soundType);
}
