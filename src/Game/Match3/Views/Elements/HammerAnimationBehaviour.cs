using Corvella.Engine;

namespace VxMatch3;

/// <summary>The hammer that swings down on a cell.</summary>
public sealed class HammerAnimationBehaviour : Component
{
    public required Animator animationPlayer { get; init; }

    /// <summary>The clip of the swing.</summary>
    public string animationName { get; init; } = "Take 001";

    /// <summary>The frame of the clip in which the hammer lands.</summary>
    public int frameOfHit { get; init; } = 30;
    public SceneObject? hammerIcon { get; init; }
    public SceneObject? powerHammerIcon { get; init; }

    public float animationTime => animationPlayer.CurrentName == animationName ? animationPlayer.Time : 0;

    /// <summary>The share of the swing that has passed; 1 after its end.</summary>
    public float animationNormalizedTime => animationPlayer.IsPlaying ? animationPlayer.NormalizedTime : 1;

    public float timeWhenHammerHit => frameOfHit / (animationPlayer.Current?.FrameRate ?? 30);

    public void Init(PowerupType powerupType)
    {
        hammerIcon?.SetActive(powerupType == PowerupType.Hammer);
        powerHammerIcon?.SetActive(powerupType == PowerupType.PowerHammer);
    }

    public void RemoveFromGame() => Object.Destroy();
}
