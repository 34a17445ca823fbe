namespace VxMatch3;

/// <summary>Previews a rocket's row or column. The game uses only the <see cref="Settings"/>.</summary>
public sealed class PowerLineAffector : PreviewingAffector
{
    public override float minAffectorDuration => Match3Settings.instance.powerLineAffectorSettings.minAffectorDuration;

    public void Init(Slot startSlot, IntVector2 direction)
    {
        Clear();
        AddLine(startSlot, startSlot.game, direction);
    }

    /// <summary>How the preview of a rocket looks.</summary>
    public sealed class Settings : AreaPreviewSettings;
}
