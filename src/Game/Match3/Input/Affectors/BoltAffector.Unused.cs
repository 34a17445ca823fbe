using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// A preview that hands its lightning over to the move. Unused: <see cref="CompositeAffector"/> previews every gesture.
/// </summary>
public abstract class BoltAffector : PlayerInput.AffectorBase
{
    protected List<LightingBolt> bolts { get; } = [];

    protected static float frameTime => Host.Current.Clock.Delta;

    public override void Clear()
    {
        affectorDuration = 0;
        DiscoBallAffector.RemoveFromGame(bolts);
        bolts.Clear();
    }

    /// <summary>Replaces the contents of the list with the bolts of this preview.</summary>
    public void GiveLightingBoltsTo(List<LightingBolt> taken)
    {
        taken.Clear();
        taken.AddRange(bolts);
        bolts.Clear();
    }

    public override void AddToSwitchSlotArguments(ref Match3Game.SwitchSlotsArguments switchSlotsArguments)
    {
        base.AddToSwitchSlotArguments(ref switchSlotsArguments);
        switchSlotsArguments.bolts = [];
        GiveLightingBoltsTo(switchSlotsArguments.bolts);
    }

    protected void AddBolt(LightingBolt? bolt, Slot start, Slot end)
    {
        if (bolt is not null)
        {
            bolt.Init(start, end);
            bolts.Add(bolt);
        }
    }
}
