using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a sound for a button. Unused: the game's buttons play their sounds themselves.</summary>
public sealed class SoundPlayer : Component
{
    public VxSoundSystem.SFXType soundType { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    public void ButtonCallback_OnClick() => VxSoundSystem.Play(soundType);
}
