namespace VxMatch3;

/// <summary>Holds the tuning of the preview of bombs and missiles.</summary>
public static class SeekingMissleAffector
{
    public sealed class Settings : AreaPreviewSettings;
}
