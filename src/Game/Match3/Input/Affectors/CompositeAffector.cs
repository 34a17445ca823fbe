namespace VxMatch3;

/// <summary>Previews a whole gesture: one chip affector for each effect that the move will have.</summary>
public sealed partial class CompositeAffector : PreviewingAffector
{
    /// <summary>All cells of the gesture. Lightning from a match to its neighbours leaves them out.</summary>
    private readonly List<Slot> ignoreSlots = [];
    private InitArguments? initArguments;

    public override bool canFinish => canBeCutShort && base.canFinish;

    public override bool canBeCutShort
    {
        get
        {
            foreach (ChipAffectorBase affector in chipAffectors)
            {
                if (!affector.canFinish)
                {
                    return false;
                }
            }

            return true;
        }
    }

    /// <summary>Whether the swipe ends although the finger is still down. A mix never does.</summary>
    public override bool wantsToEnd
    {
        get
        {
            if (initArguments is null || initArguments.swipedSlots.Exists(static swiped => swiped.isMix))
            {
                return false;
            }

            SwipeAffector.Settings settings = initArguments.game.settings.swipeAffectorSettings;
            return settings.hasMaxAffectorDuration && affectorDuration > settings.maxMaxAffectorDuration;
        }
    }

    public override float minAffectorDuration
    {
        get
        {
            float duration = 0;
            foreach (SwipedSlot swiped in initArguments?.swipedSlots ?? [])
            {
                duration = Math.Max(duration, MinDurationOf(swiped));
            }

            return duration;
        }
    }

    public void Init(InitArguments initArguments)
    {
        Clear();
        this.initArguments = initArguments;
        ignoreSlots.Clear();
        foreach (SwipedSlot swiped in initArguments.swipedSlots)
        {
            ignoreSlots.Add(swiped.slot);
            ignoreSlots.AddRange(swiped.matchingSlots);
        }

        foreach (SwipedSlot swiped in initArguments.swipedSlots)
        {
            AddPreviews(swiped, initArguments.game);
        }
    }

    public override void AddToSwitchSlotArguments(ref Match3Game.SwitchSlotsArguments switchSlotsArguments)
    {
        base.AddToSwitchSlotArguments(ref switchSlotsArguments);
        switchSlotsArguments.bolts = [];
        Match3Game.InputAffectorExport export = switchSlotsArguments.affectorExport;
        foreach (ChipAffectorBase affector in chipAffectors)
        {
            affector.AddToInputAffectorExport(export);
            export.AddChipAffector(affector);
        }
    }

    private static float MinDurationOf(SwipedSlot swiped)
    {
        Match3Settings settings = swiped.slot.game.settings;
        SwipeAffector.Settings swipeSettings = settings.swipeAffectorSettings;
        if (swiped.chipType == ChipType.DiscoBall)
        {
            return settings.discoBallAffectorSettings.minDuration;
        }

        if (swiped.isMix)
        {
            return swipeSettings.minAffectorDurationMix;
        }

        if (swiped.isPowerup)
        {
            // The time of the missile's preview counts for every powerup.
            bool isShownAtOnce = swiped.chipType == ChipType.Bomb && settings.playerInputSettings.disableBombLighting;
            return isShownAtOnce ? 0 : settings.seekingMissleAffectorSettings.minAffectorDuration;
        }

        if (!swiped.isMatching)
        {
            return 0;
        }

        return swiped.isCreatingPowerup ? swipeSettings.minAffectorDurationPowerup : swipeSettings.minAffectorDuration;
    }
}
