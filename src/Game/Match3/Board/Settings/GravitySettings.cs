using Corvella.Engine;

namespace VxMatch3;

/// <summary>How pieces fall: in cells and seconds, faster the higher the cell lies.</summary>
public sealed class GravitySettings
{
    private static readonly FloatRange UsualSpeedRange = new(2f, 3f);

    /// <summary>The highest speed of a falling piece.</summary>
    public float maxVelocity { get; set; }

    /// <summary>Acceleration, from the lowest row to the highest.</summary>
    public FloatRange gravityRange { get; set; }

    /// <summary>The speed at which a fall begins, from the lowest row to the highest.</summary>
    public FloatRange minVelocityRange { get; set; }

    /// <summary>Replaces missing speeds: without speed, no piece would land and no level end.</summary>
    public void EnsurePiecesMove(Log log)
    {
        if (maxVelocity > 0f && minVelocityRange.min > 0f && minVelocityRange.max > 0f)
        {
            return;
        }

        log.Error("The gravity settings leave pieces without speed; usual speeds take their place.");
        maxVelocity = MathF.Max(maxVelocity, 14f);
        minVelocityRange = UsualSpeedRange;
    }
}
