using System.Collections;

namespace VxMatch3;

/// <summary>Shows lightning between the pieces of a match that formed by itself, then destroys the match.</summary>
public sealed class DestroyMatchingIslandAction : RoutineAction
{
    private InitArguments initArguments;
    private Lock globalLock = null!;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        globalLock = lockContainer.NewLock();
        globalLock.SuspendAll();
        globalLock.LockSlots(initArguments.allSlots);
    }

    protected override IEnumerator Animate()
    {
        MatchChipAffector preview = CreatePreview();
        SwipeAffector.Settings settings = initArguments.game.settings.swipeAffectorSettings;
        float duration = settings.useAutoMatchDuration
            ? Math.Max(settings.minAffectorDuration, settings.autoMatchDuration)
            : settings.minAffectorDuration;
        float time = 0;
        while (time < duration)
        {
            time += frameTime;
            preview.Update();
            yield return null;
        }

        preview.GiveLightingBoltsTo(initArguments.boltCollection.bolts);
        preview.OnAfterDestroy();
        preview.Clear();
        globalLock.UnlockAll();
        initArguments.game.FinishDestroySlots(initArguments);
    }

    private MatchChipAffector CreatePreview()
    {
        MatchChipAffector.InitArguments arguments = new()
        {
            game = initArguments.game,
            originSlot = initArguments.slotWherePowerupIsCreated ?? initArguments.allSlots[0],
        };
        arguments.matchingSlots.AddRange(initArguments.allSlots);
        arguments.ignoreSlots.AddRange(initArguments.allSlots);
        MatchChipAffector preview = new();
        preview.Init(arguments);
        return preview;
    }

    /// <summary>The cells of a match, and the powerup that it makes.</summary>
    public struct InitArguments
    {
        public Match3Game game;

        /// <summary>The cells of the match.</summary>
        public List<Slot> allSlots;
        public SlotDestroyParams slotDestroyParams;
        public Slot? slotWherePowerupIsCreated;
        public ChipType powerupToCreate;

        /// <summary>Lightning that the powerup being created may take over.</summary>
        public BoltCollection boltCollection;

        /// <summary>How many matches came before in the move: each makes the sound higher.</summary>
        public int matchComboIndex;
    }
}
