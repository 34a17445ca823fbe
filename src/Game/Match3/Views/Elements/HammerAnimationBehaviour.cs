using Corvella.Engine;

namespace VxMatch3;

/// <summary>The hammer that swings down on a cell.</summary>
public sealed class HammerAnimationBehaviour : Component
{
    private const float DefaultFrameRate = 30;

    public required Animator animationPlayer { get; init; }

    /// <summary>The name of the swing in <see cref="animationPlayer"/>.</summary>
    public string animationName { get; init; } = "Take 001";

    /// <summary>The frame of the swing in which the hammer hits the cell.</summary>
    public int frameOfHit { get; init; } = 30;
    public SceneObject? hammerIcon { get; init; }
    public SceneObject? powerHammerIcon { get; init; }

    public float animationTime => animationPlayer.CurrentName == animationName ? animationPlayer.Time : 0;

    /// <summary>The progress of the swing: 0 at the start, 1 at the end and afterwards.</summary>
    public float animationNormalizedTime => animationPlayer.IsPlaying ? animationPlayer.NormalizedTime : 1;

    public float timeWhenHammerHit => frameOfHit / (animationPlayer.Current?.FrameRate ?? DefaultFrameRate);

    public void Init(PowerupType powerupType)
    {
        hammerIcon?.SetActive(powerupType == PowerupType.Hammer);
        powerHammerIcon?.SetActive(powerupType == PowerupType.PowerHammer);
    }

    public void RemoveFromGame() => Object.Destroy();
}
