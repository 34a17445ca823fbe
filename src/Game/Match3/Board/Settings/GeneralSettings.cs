using System.Numerics;

namespace VxMatch3;

/// <summary>Switches and scales of the whole board.</summary>
public sealed class GeneralSettings
{
    public float chipScaleMult { get; set; } = 1f;
    public float pickupScaleMult { get; set; } = 1f;

    /// <summary>The scale of all powerups, not only of bombs.</summary>
    public float bombScaleMult { get; set; } = 1f;

    /// <summary>Multiplies the scale of a piece while something else in the cell holds the piece.</summary>
    public float trapScaleMult { get; set; } = 0.9f;

    /// <summary>Strength of all camera shakes; 0 switches them off.</summary>
    public float shakeScale { get; set; }
    public bool preventAutomatchesIfPossible { get; set; }

    /// <summary>Whether generators avoid the colours of all neighbours, not only colours that make a match.</summary>
    public bool strictAsPossibleToPrevent { get; set; }

    /// <summary>Whether matches wait until every piece has landed.</summary>
    public bool waitTillBoardStopsForMatches { get; set; }

    /// <summary>Whether a powerup that is hit by another powerup fires after a short delay.</summary>
    public bool waitIfRocketHitsPowerup { get; set; }

    /// <summary>The lowest speed at which the shown score rises, in points a second.</summary>
    public float scoreSpeed { get; set; } = 40f;

    /// <summary>How fast the shown score rises if it is far behind: this number times the missing points.</summary>
    public float lerpSpeed { get; set; } = 2f;
    public CameraShakeSettings? shakeSettings { get; set; }

    public BombRangeType bombRangeType => BombRangeType.Diamond;

    public SeekingRangeType seekingRangeType => SeekingRangeType.Normal;

    /// <summary>The shape of a bomb's blast.</summary>
    public enum BombRangeType
    {
        Full = 0,
        Circle = 1,
        Diamond = 2,
        Candy = 3,
    }

    /// <summary>The shape of the blast when a missile takes off.</summary>
    public enum SeekingRangeType
    {
        Normal = 0,
        Candy = 1,
    }

    /// <summary>One shake of the camera.</summary>
    public sealed class CameraShakeSettings
    {
        public float magnitude { get; set; } = 1f;
        public float roughness { get; set; }
        public float fadeInTime { get; set; }
        public float fadeOutTime { get; set; }
        public Vector3 posInfluence { get; set; }
        public Vector3 rotInfluence { get; set; }
    }
}
