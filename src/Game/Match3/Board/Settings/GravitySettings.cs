using Corvella.Engine;

namespace VxMatch3;

/// <summary>How pieces fall, in cells and seconds. In higher rows, they fall faster.</summary>
public sealed class GravitySettings
{
    private const float DefaultMaxVelocity = 14f;

    private static readonly FloatRange DefaultMinVelocityRange = new(2f, 3f);

    public float maxVelocity { get; set; }

    /// <summary>The acceleration of a falling piece, from the lowest row to the highest.</summary>
    public FloatRange gravityRange { get; set; }

    /// <summary>The speed at which a fall begins, from the lowest row to the highest.</summary>
    public FloatRange minVelocityRange { get; set; }

    /// <summary>Replaces missing speeds. Without speed, no piece would land, and no level would end.</summary>
    public void EnsurePiecesMove(Log log)
    {
        if (maxVelocity > 0f && minVelocityRange.min > 0f && minVelocityRange.max > 0f)
        {
            return;
        }

        log.Error("The gravity settings leave pieces without speed; usual speeds take their place.");
        maxVelocity = MathF.Max(maxVelocity, DefaultMaxVelocity);
        minVelocityRange = DefaultMinVelocityRange;
    }
}
