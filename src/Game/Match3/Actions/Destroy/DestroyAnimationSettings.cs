using Corvella.Engine;

namespace VxMatch3;

/// <summary>How a destroyed thing shrinks, grows or fades, and how long its cell keeps still meanwhile.</summary>
public abstract class DestroyAnimationSettings
{
    public float fromScale { get; set; } = 2;
    public float toScale { get; set; } = 1;
    public float fromAlpha { get; set; } = 1;
    public float toAlpha { get; set; } = 1;

    /// <summary>Seconds until the thing is gone.</summary>
    public float duration { get; set; }
    public Curve? animationCurve { get; set; }

    /// <summary>Nothing falls into the cell for <see cref="holdGravityDuration"/> seconds.</summary>
    public bool holdGravityOnChip { get; set; }
    public float holdGravityDuration { get; set; }
}
