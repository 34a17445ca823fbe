namespace VxMatch3;

/// <summary>Previews a cross of rockets. The game uses only the <see cref="Settings"/>.</summary>
public sealed class PowerCrossAffector : PreviewingAffector
{
    public override float minAffectorDuration => Match3Settings.instance.powerCrossAffectorSettings.minAffectorDuration;

    /// <param name="radius">Rows and columns on each side of the middle ones.</param>
    public void Init(Slot startSlot, int radius)
    {
        Clear();
        AddCross(startSlot, startSlot.game, radius);
    }

    /// <summary>How the preview of a cross of rockets looks.</summary>
    public sealed class Settings : AreaPreviewSettings;
}
