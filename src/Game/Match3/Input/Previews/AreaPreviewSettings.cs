namespace VxMatch3;

/// <summary>How the cells tremble that a powerup will hit, and how lightning reaches out to them.</summary>
public abstract class AreaPreviewSettings
{
    /// <summary>Seconds that the preview runs at least.</summary>
    public float minAffectorDuration { get; set; } = 0.25f;

    /// <summary>Seconds until the lightning has reached its targets.</summary>
    public float outDuration { get; set; } = 0.1f;
    public float angleSpeed { get; set; } = 100;

    /// <summary>How much later cells farther away swing.</summary>
    public float phaseOffsetMult { get; set; } = 1;
    public float amplitude { get; set; } = 0.05f;
}
