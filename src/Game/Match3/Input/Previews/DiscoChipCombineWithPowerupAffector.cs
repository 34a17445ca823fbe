namespace VxMatch3;

/// <summary>
/// Previews a disco ball mixed with another powerup: every piece of the most common colour really turns into such a
/// powerup, and the move then sets them all off.
/// </summary>
public sealed partial class DiscoChipCombineWithPowerupAffector : DiscoPreview
{
    private ChipType bombType;

    /// <summary>Not before every piece has been replaced and every new powerup has grown in.</summary>
    public override bool canFinish
    {
        get
        {
            foreach (BoltSlot target in targets)
            {
                if ((target.shouldReplace && target.isNotReplaced) || target.action is { isAlive: true })
                {
                    return false;
                }
            }

            return true;
        }
    }

    public void Init(Slot originSlot, Slot otherSlot, ChipType bombType, Match3Game game, List<Slot> targets)
    {
        this.bombType = bombType;
        globalLock.SuspendAll();
        Start(game, originSlot, otherSlot, targets);
        foreach (BoltSlot target in this.targets)
        {
            target.bolt?.HideParticle();
            target.shouldReplace = target.slot != otherSlot && target.slot != originSlot;
        }

        ShowSaucer(bombType, ItemColor.Uncolored);
    }

    public override void AddToInputAffectorExport(Match3Game.InputAffectorExport export)
    {
        List<Slot> replacedSlots = [];
        foreach (BoltSlot target in targets)
        {
            if (target.shouldReplace)
            {
                replacedSlots.Add(target.slot);
            }
        }

        export.AddAction(new ExecuteAction(game, originSlot, otherSlot!, replacedSlots));
    }

    protected override void OnTargetUpdate(BoltSlot target, bool isReached)
    {
        if (isReached && target.shouldReplace && target.isNotReplaced)
        {
            target.isReplaced = true;
            Replace(target);
        }
    }

    private void Replace(BoltSlot target)
    {
        target.slot.chip?.RemoveFromGameWithPickupGoal(DiscoBlast.CreateDestroyParams(false));
        CreatePowerupAction creation = new();
        creation.Init(
            new CreatePowerupAction.CreateParams
            {
                game = game,
                positionWherePowerupWillBeCreated = target.slot.position,
                powerupToCreate = DiscoBlast.ReplacementType(game, bombType),
            }
        );
        target.action = creation;
        game.board.actionManager.AddAction(creation);
    }
}
