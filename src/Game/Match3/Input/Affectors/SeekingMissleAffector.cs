namespace VxMatch3;

/// <summary>Previews a missile's take-off and nothing else; the previews of bombs share its tuning.</summary>
public sealed class SeekingMissleAffector : PreviewingAffector
{
    public override float minAffectorDuration =>
        Match3Settings.instance.seekingMissleAffectorSettings.minAffectorDuration;

    public void Init(Slot startSlot)
    {
        Clear();
        AddTakeOff(startSlot, startSlot.game);
    }

    /// <summary>How the preview of a missile's take-off looks.</summary>
    public sealed class Settings : AreaPreviewSettings;
}
