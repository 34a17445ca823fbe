using Corvella.Engine;

namespace VxMatch3;

/// <summary>Previews one effect of a gesture: locks cells, sends lightning to them and moves their pieces.</summary>
public abstract class ChipAffectorBase
{
    private Lock? globalLock_;

    public LockContainer lockContainer { get; } = new();

    protected Lock globalLock => globalLock_ ??= lockContainer.NewLock();

    protected static float frameTime => Host.Current.Clock.Delta;

    /// <summary>Whether the gesture may end now.</summary>
    public virtual bool canFinish => true;

    /// <summary>Unlocks the cells while another swap is tested.</summary>
    public virtual void ReleaseLocks() => lockContainer.UnlockAllAndSaveToTemporaryList();

    /// <summary>Locks the cells again after <see cref="ReleaseLocks"/>.</summary>
    public virtual void ApplyLocks() => lockContainer.LockTemporaryListAndClear();

    public virtual void Clear() => lockContainer.UnlockAll();

    public virtual void Update() { }

    public virtual void GiveLightingBoltsTo(List<LightingBolt> bolts) { }

    /// <summary>Passes the preview's lightning and actions to the move.</summary>
    public virtual void AddToInputAffectorExport(Match3Game.InputAffectorExport export) { }

    /// <summary>Does nothing: no preview overrides it.</summary>
    public virtual void OnAfterDestroy() { }

    /// <summary>Passes the lightning that starts in a cell to the move.</summary>
    protected static void Export(Match3Game.InputAffectorExport export, Slot slot, List<LightingBolt> bolts)
    {
        Match3Game.InputAffectorExport.InputAffectorForSlot forSlot = new() { slot = slot };
        forSlot.bolts.AddRange(bolts);
        bolts.Clear();
        export.affectorExports.Add(forSlot);
    }

    protected static void RemoveBolts(List<LightingBolt> bolts)
    {
        DiscoBallAffector.RemoveFromGame(bolts);
        bolts.Clear();
    }
}
