using System.Collections;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Hits a cell with the hammer, or its row and column with the power hammer.</summary>
public sealed class HammerHitAction : RoutineAction
{
    private InitArguments initArguments;
    private Lock targetLock = null!;

    private Match3Game game => initArguments.game;

    private PowerupPlacementHandler.PlacementCompleteArguments placement => initArguments.completeArguments;

    private PowerupType powerupType => placement.initArguments.powerup.type;

    private Slot targetSlot => placement.targetSlot!;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;

        // The piece stays in its cell until the hammer hits.
        targetLock = lockContainer.NewLock();
        targetLock.isSlotGravitySuspended = true;
        targetLock.isSlotMatchingSuspended = true;
        targetLock.LockSlot(targetSlot);
    }

    protected override IEnumerator Animate()
    {
        // Swing.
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

        // Hit, while the animation goes on.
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
        // A hammer lays carpet even if the cell has none.
        bool canLayCarpet = game.board.carpet.isCarpetPossible && !targetSlot.isBlockingCarpetSpread;
        SlotDestroyParams destroyParams = new() { isNeigbourDestroySuspended = true, isHavingCarpet = canLayCarpet };
        targetSlot.OnDestroySlot(destroyParams);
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

    /// <summary>The board and the player's choice.</summary>
    public struct InitArguments
    {
        public Match3Game game;

        /// <summary>The chosen cell and the kind of hammer.</summary>
        public PowerupPlacementHandler.PlacementCompleteArguments completeArguments;
    }
}
