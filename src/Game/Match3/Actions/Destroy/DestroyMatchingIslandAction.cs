using System.Collections;

namespace VxMatch3;

/// <summary>Destroys a match that no swap has made, after showing lightning between its pieces.</summary>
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

        // The lightning to obstacles beside the match ignores its own cells.
        arguments.ignoreSlots.AddRange(initArguments.allSlots);
        MatchChipAffector preview = new();
        preview.Init(arguments);
        return preview;
    }

    /// <summary>A match and its new powerup.</summary>
    public struct InitArguments
    {
        public Match3Game game;
        public List<Slot> allSlots;
        public SlotDestroyParams slotDestroyParams;

        /// <summary>Null if the match creates no powerup.</summary>
        public Slot? slotWherePowerupIsCreated;
        public ChipType powerupToCreate;

        /// <summary>Lightning that the new powerup can reuse.</summary>
        public BoltCollection boltCollection;

        /// <summary>The number of earlier rounds of matches in the move. It raises the pitch of the sound.</summary>
        public int matchComboIndex;
    }
}
