namespace VxMatch3;

/// <summary>How the cells that a powerup will hit tremble, and how lightning grows to them.</summary>
public abstract class AreaPreviewSettings
{
    /// <summary>The shortest time of the preview, in seconds.</summary>
    public float minAffectorDuration { get; set; } = 0.25f;

    /// <summary>Seconds until the lightning has reached its targets.</summary>
    public float outDuration { get; set; } = 0.1f;
    public float angleSpeed { get; set; } = 100;

    /// <summary>How much the swing shifts with the distance from the powerup.</summary>
    public float phaseOffsetMult { get; set; } = 1;
    public float amplitude { get; set; } = 0.05f;
}
