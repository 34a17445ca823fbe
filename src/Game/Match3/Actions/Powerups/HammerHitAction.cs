using System.Collections;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Hits a cell with the hammer, or its row and column with the power hammer.</summary>
public sealed class HammerHitAction : RoutineAction
{
    private InitArguments initArguments;
    private Lock targetLock = null!;

    private Match3Game game => initArguments.game;

    private PowerupType powerupType => initArguments.completeArguments.initArguments.powerup.type;

    private Slot targetSlot => initArguments.completeArguments.targetSlot!;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;

        // Keeps the chosen piece in its cell until the hammer hits it.
        targetLock = lockContainer.NewLock();
        targetLock.isSlotGravitySuspended = true;
        targetLock.isSlotMatchingSuspended = true;
        targetLock.LockSlot(targetSlot);
    }

    protected override IEnumerator Animate()
    {
        game.Play(VxSoundSystem.SFXType.HammerStart);
        game.board.powerupAnimationsInProgress++;
        HammerAnimationBehaviour? view = game.CreateHammerAnimationBehaviour();
        if (view is not null)
        {
            view.Init(powerupType);
            view.Object.LocalPosition = targetSlot.localPositionOfCenter;
        }

        while (view is not null && IsSwinging(view))
        {
            yield return null;
        }

        targetLock.UnlockAll();
        ActivatePowerup();
        game.board.powerupAnimationsInProgress--;
        while (view is not null && view.animationNormalizedTime < 1)
        {
            yield return null;
        }

        view?.RemoveFromGame();
    }

    private static bool IsSwinging(HammerAnimationBehaviour view) =>
        view.animationTime < view.timeWhenHammerHit && view.animationNormalizedTime < 1;

    private void ActivatePowerup()
    {
        switch (powerupType)
        {
            case PowerupType.Hammer:
                HitSlot();
                break;
            case PowerupType.PowerHammer:
                FireCross();
                break;
        }
    }

    private void HitSlot()
    {
        targetSlot.OnDestroySlot(
            new SlotDestroyParams
            {
                isNeigbourDestroySuspended = true,
                isHavingCarpet = game.board.carpet.isCarpetPossible && !targetSlot.isBlockingCarpetSpread,
            }
        );
        game.particles?.CreateParticles(targetSlot, Match3Particles.PositionType.OnHammerHit);
        game.Play(VxSoundSystem.SFXType.HammerHit);
    }

    private void FireCross()
    {
        FlyCrossRocketAction cross = new();
        cross.Init(
            new FlyCrossRocketAction.FlyParams
            {
                game = game,
                originPosition = targetSlot.position,
                rows = 1,
                columns = 1,
                prelockAll = true,
            }
        );
        game.board.actionManager.AddAction(cross);
        game.particles?.CreateParticles(targetSlot, Match3Particles.PositionType.OnHammerPowerHit);
        game.Play(VxSoundSystem.SFXType.PowerHammerHit);
    }

    /// <summary>The board, and the cell that the player has aimed at.</summary>
    public struct InitArguments
    {
        public Match3Game game;

        /// <summary>The cell that the player has chosen, and the powerup to use there.</summary>
        public PowerupPlacementHandler.PlacementCompleteArguments completeArguments;
    }
}
