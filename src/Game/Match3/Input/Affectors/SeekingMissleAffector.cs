namespace VxMatch3;

/// <summary>Previews a missile's take-off. The game uses only the <see cref="Settings"/>.</summary>
public sealed class SeekingMissleAffector : PreviewingAffector
{
    public override float minAffectorDuration =>
        Match3Settings.instance.seekingMissleAffectorSettings.minAffectorDuration;

    public void Init(Slot startSlot)
    {
        Clear();
        AddTakeOff(startSlot, startSlot.game);
    }

    /// <summary>How the previews of missiles and bombs look.</summary>
    public sealed class Settings : AreaPreviewSettings;
}
