using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Previews a gesture with several <see cref="ChipAffectorBase"/>, one for each effect of the gesture.
/// </summary>
public abstract class PreviewingAffector : PlayerInput.AffectorBase
{
    protected List<ChipAffectorBase> chipAffectors { get; } = [];

    public override void ReleaseLocks() => chipAffectors.ForEach(static affector => affector.ReleaseLocks());

    public override void ApplyLocks() => chipAffectors.ForEach(static affector => affector.ApplyLocks());

    public override void Clear()
    {
        affectorDuration = 0;
        chipAffectors.ForEach(static affector => affector.Clear());
        chipAffectors.Clear();
    }

    public override void OnUpdate(PlayerInput.AffectorUpdateParams updateParams)
    {
        affectorDuration += Host.Current.Clock.Delta;
        chipAffectors.ForEach(static affector => affector.Update());
    }

    protected void AddBomb(Slot slot, Match3Game game, int radius, bool doPlus, BombChipAffector.PowerupType type)
    {
        BombChipAffector bomb = new();
        bomb.Init(slot, game, radius, doPlus, type);
        chipAffectors.Add(bomb);
    }

    /// <summary>Previews the cells that a missile hits as it takes off.</summary>
    protected void AddTakeOff(Slot slot, Match3Game game) =>
        AddBomb(slot, game, radius: 1, doPlus: true, BombChipAffector.PowerupType.Seeking);

    protected void AddLine(Slot slot, Match3Game game, IntVector2 direction)
    {
        LineChipAffector line = new();
        line.Init(slot, game, direction);
        chipAffectors.Add(line);
    }

    protected void AddCross(Slot slot, Match3Game game, int radius)
    {
        PowerCrossChipAffector cross = new();
        cross.Init(slot, game, radius);
        chipAffectors.Add(cross);
    }
}
