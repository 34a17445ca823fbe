namespace Corvella.Engine;

/// <summary>
/// How particles leave a place and what becomes of them. Lengths are in units of the object's space, times in seconds,
/// angles in degrees (0 right, 90 up). A value with two ends is drawn for each particle.
/// </summary>
public sealed record ParticleEmitter
{
    /// <summary>One is drawn for each particle; with <see cref="IsStrip"/> they are shown one after the other.</summary>
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];

    public bool IsStrip { get; init; }

    public float Delay { get; init; }

    /// <summary>So many leave at once, or evenly spread over <see cref="During"/>.</summary>
    public int Count { get; init; }

    public float During { get; init; }

    /// <summary>So many more leave each second, for as long as the system emits.</summary>
    public float Rate { get; init; }

    /// <summary>None of these while nobody attends: for what would go on for ever.</summary>
    public bool RatePauses { get; init; }

    public Between Life { get; init; } = 1;

    /// <summary>Width at birth and at the end.</summary>
    public Between StartSize { get; init; } = 1;

    public Between EndSize { get; init; } = 1;

    public Ease Grow { get; init; }

    /// <summary>How far from the place they start, in the direction of their flight.</summary>
    public Between Radius { get; init; }

    public Between Speed { get; init; }

    /// <summary>How fast speed is lost: speed x e^(-drag x t).</summary>
    public float Drag { get; init; }

    public float Gravity { get; init; }

    /// <summary>The directions of a burst are shared evenly over the spread round this one.</summary>
    public float Direction { get; init; }

    public float Spread { get; init; } = 360;

    /// <summary>Directions count from the flight of the emitting object.</summary>
    public bool FollowsHeading { get; init; }

    /// <summary>Angle at birth, and its change each second.</summary>
    public Between Turn { get; init; }

    public Between Spin { get; init; }

    /// <summary>The picture's upper side points along the flight.</summary>
    public bool PointsAlong { get; init; }

    /// <summary>One is drawn for each particle and multiplies the picture's own colours.</summary>
    public IReadOnlyList<Color> Colors { get; init; } = [];

    /// <summary>The colour that particles change to over their life; none keeps the first.</summary>
    public Color? EndColor { get; init; }

    public bool IsAdditive { get; init; }

    /// <summary>Seconds until a particle has fully appeared.</summary>
    public float Appear { get; init; }

    /// <summary>The part of its life after which it pales; 1 never.</summary>
    public float Fade { get; init; } = 0.5f;

    public float Alpha { get; init; } = 1;

    /// <summary>Particles move with the object; without it they stay in the world where they are.</summary>
    public bool MovesWithObject { get; init; }
}
