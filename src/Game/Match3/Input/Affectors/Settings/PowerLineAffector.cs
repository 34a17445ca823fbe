namespace VxMatch3;

/// <summary>Holds the tuning of the preview of a rocket.</summary>
public static class PowerLineAffector
{
    public sealed class Settings : AreaPreviewSettings;
}
