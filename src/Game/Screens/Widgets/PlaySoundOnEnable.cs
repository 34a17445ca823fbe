using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a sound each time that its object is shown.</summary>
public sealed class PlaySoundOnEnable : Component
{
    public VxSoundSystem.SFXType soundType { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    protected override void OnEnable() => VxSoundSystem.Play(soundType);
}
