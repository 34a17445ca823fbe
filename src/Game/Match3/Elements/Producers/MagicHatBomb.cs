namespace VxMatch3;

/// <summary>
/// A hat that fires a powerup when it is hit, and then needs a pause. Most hats have a limited number of shots.
/// </summary>
public sealed class MagicHatBomb(MagicHat.Settings settings) : Producer
{
    public MagicHatBehaviour? hatBehaviour;

    /// <summary>Seconds since the last shot. The start value makes the hat ready at once.</summary>
    public float timeSinceMissleLaunched = 100;

    /// <summary><see cref="Match3Board.lastSettledMove"/> at the last shot; -1 before the first shot.</summary>
    public int lastBombLaunchedMove = -1;

    /// <summary>Seconds for which the hat has been ready to fire.</summary>
    public float timeSinceUp;
    public int bombsFired;

    /// <summary>Whether the number of shots is limited.</summary>
    public bool hasBombsCount = true;
    public int bombsCount = 3;
    public ChipType chipType = ChipType.MagicHatSeekingMissle;

    public override int sortingOrder => HitOrder.Piece;

    /// <summary>
    /// Whether the hat can fire: its pause is over, or the board has come to rest since the last shot.
    /// </summary>
    public bool isUp =>
        timeSinceMissleLaunched >= settings.delayUp
        || (slot is not null && lastBombLaunchedMove < slot.game.board.lastSettledMove);

    public void Init(MagicHatBehaviour? hatBehaviour, int itemCount, ChipType chipType)
    {
        this.hatBehaviour = hatBehaviour;
        this.chipType = chipType;
        hasBombsCount = itemCount > 0;
        bombsCount = itemCount;
        if (hatBehaviour is not null)
        {
            hatBehaviour.Init(chipType);
            hatBehaviour.SetCountActive(hasBombsCount);
            hatBehaviour.SetCount(bombsCount - bombsFired);
        }

        UpdateRocket();
    }

    public override void OnUpdate(float deltaTime)
    {
        timeSinceMissleLaunched += deltaTime;
        timeSinceUp = isUp ? timeSinceUp + deltaTime : 0;
        UpdateRocket();
    }

    public override SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams destroyParams)
    {
        // Missiles don't make a hat fire: two hats could keep each other firing for ever.
        bool isHitByMissile = destroyParams is { isHitByBomb: true, bombType: ChipType.SeekingMissle };
        bool canFire = isUp && !isHitByMissile;
        if (canFire || destroyParams.isFromTap)
        {
            return base.OnDestroySlotComponent(destroyParams);
        }

        // The hat counts as hit, but the hit goes on to the contents below.
        return new SlotDestroyResolution(isDestroyed: true);
    }

    public override SlotDestroyResolution OnDestroyNeighbourSlotComponent(
        Slot slotBeingDestroyed,
        SlotDestroyParams destroyParams
    ) => isUp ? base.OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams) : SlotDestroyResolution.Ignored;

    protected override void Produce(SlotDestroyParams destroyParams)
    {
        Slot hatSlot = lastConnectedSlot!;
        Match3Game game = hatSlot.game;
        bombsFired++;
        lastBombLaunchedMove = game.board.lastSettledMove;
        Launch(game, hatSlot);

        timeSinceMissleLaunched = 0;
        timeSinceUp = 0;
        game.PlayHatEffect(hatSlot);
        hatBehaviour?.SetCount(bombsCount - bombsFired);
        if (hasBombsCount && bombsFired >= bombsCount)
        {
            RemoveFromGame();
        }
    }

    public void UpdateRocket() => hatBehaviour?.RaiseFigure(settings, timeSinceUp);

    private void Launch(Match3Game game, Slot hatSlot)
    {
        switch (chipType)
        {
            case ChipType.MagicHatBomb:
                Carry(game, hatSlot, ChipType.Bomb);
                break;
            case ChipType.MagicHatRocket:
                // True for 51 of 100 values: recorded games rely on this.
                bool isVertical = game.RandomRange(0, 100) <= 50;
                Carry(game, hatSlot, isVertical ? ChipType.VerticalRocket : ChipType.HorizontalRocket);
                break;
            default:
                LaunchMissile(game, hatSlot);
                break;
        }
    }

    private static void LaunchMissile(Match3Game game, Slot hatSlot)
    {
        SeekingMissileAction action = new();
        action.Init(new SeekingMissileAction.Parameters { game = game, startSlot = hatSlot });
        game.board.actionManager.AddAction(action);
    }

    private static void Carry(Match3Game game, Slot hatSlot, ChipType powerup)
    {
        if (PlacePowerupAction.GetSlotThatCanBeReplacedWithPowerup(game, powerup) is not { } target)
        {
            return;
        }

        AnimateCarryPiece action = new();
        action.Init(
            new AnimateCarryPiece.InitArguments
            {
                game = game,
                chipType = powerup,
                originPosition = hatSlot.position,
                destinationSlot = target,
            }
        );
        game.board.actionManager.AddAction(action);
    }
}
