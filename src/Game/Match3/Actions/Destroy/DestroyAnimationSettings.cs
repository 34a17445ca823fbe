using Corvella.Engine;

namespace VxMatch3;

/// <summary>How a destroyed component vanishes, and how long its cell stays locked.</summary>
public abstract class DestroyAnimationSettings
{
    public float fromScale { get; set; } = 2;
    public float toScale { get; set; } = 1;
    public float fromAlpha { get; set; } = 1;
    public float toAlpha { get; set; } = 1;
    public float duration { get; set; }
    public Curve? animationCurve { get; set; }

    /// <summary>Whether nothing falls into the cell for <see cref="holdGravityDuration"/> seconds.</summary>
    public bool holdGravityOnChip { get; set; }
    public float holdGravityDuration { get; set; }
}
