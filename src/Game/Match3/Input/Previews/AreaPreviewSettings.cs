namespace VxMatch3;

/// <summary>How cells tremble, and how lightning grows to them, before a powerup hits them.</summary>
public abstract class AreaPreviewSettings
{
    /// <summary>The shortest preview, in seconds.</summary>
    public float minAffectorDuration { get; set; } = 0.25f;

    /// <summary>Seconds until the lightning has reached its targets.</summary>
    public float outDuration { get; set; } = 0.1f;
    public float angleSpeed { get; set; } = 100;

    /// <summary>How much the phase of the trembling changes with the distance from the powerup.</summary>
    public float phaseOffsetMult { get; set; } = 1;
    public float amplitude { get; set; } = 0.05f;
}
