using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// The live preview of one effect that a gesture will have: it draws lightning to the cells, moves them and holds them still.
/// </summary>
public abstract class ChipAffectorBase
{
    private Lock? globalLock_;

    public LockContainer lockContainer { get; } = new();

    protected Lock globalLock => globalLock_ ??= lockContainer.NewLock();

    protected static float frameTime => Host.Current.Clock.Delta;

    /// <summary>The gesture may end.</summary>
    public virtual bool canFinish => true;

    /// <summary>Lets go of the cells while the input looks for another target.</summary>
    public virtual void ReleaseLocks() => lockContainer.UnlockAllAndSaveToTemporaryList();

    /// <summary>Takes hold of the same cells again.</summary>
    public virtual void ApplyLocks() => lockContainer.LockTemporaryListAndClear();

    public virtual void Clear() => lockContainer.UnlockAll();

    /// <summary>One displayed frame of the preview.</summary>
    public virtual void Update() { }

    public virtual void GiveLightingBoltsTo(List<LightingBolt> bolts) { }

    /// <summary>Leaves to the move what it can use.</summary>
    public virtual void AddToInputAffectorExport(Match3Game.InputAffectorExport export) { }

    public virtual void OnAfterDestroy() { }

    /// <summary>Adds the lightning of an effect on one cell to what the move takes over.</summary>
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
