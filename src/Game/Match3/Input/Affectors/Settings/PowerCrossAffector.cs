namespace VxMatch3;

/// <summary>Holds the tuning of the preview of a cross of rockets.</summary>
public static class PowerCrossAffector
{
    public sealed class Settings : AreaPreviewSettings;
}
