using System.Numerics;

namespace VxMatch3;

public sealed partial class Chip
{
    private const float ScaleChangePerSecond = 1.2f;

    private float scaleInCell = 1;

    public override void OnAddedToSlot(Slot slot)
    {
        physics.chip = this;
        GetComponentBehaviour<TransformBehaviour>()?.SetPartOfGoalActive(isPartOfActiveGoal);
    }

    public override void OnMovedBySlotGravity(Slot fromSlot, Slot toSlot, MoveContentsToSlotParams moveParams) =>
        motion.Start(fromSlot, toSlot, moveParams.isFromPortal);

    public override void OnCreatedBySlot(Slot toSlot) => motion.StartCreated(toSlot);

    public override void OnUpdate(float deltaTime)
    {
        if (slot == null)
        {
            return;
        }

        jumpBehaviour?.Update(this, deltaTime);
        wobbleAnimation?.Update(deltaTime);
        FollowCell(deltaTime * ScaleChangePerSecond);
        if (motion.Advance(deltaTime))
        {
            slot.OnSlotComponentMadeATransformChange(this);
            if (isFallingPickupElement && slot.isExitForFallingChip && !slot.isSlotGravitySuspended)
            {
                DoDestroyFallingPickupElement();
            }
        }
    }

    /// <summary>Takes the size that its cell asks for at once, before the board is seen.</summary>
    public void FitIntoCell() => FollowCell(float.MaxValue);

    /// <summary>The view keeps the marker of its goal and follows the cell when a touch pushes it.</summary>
    private void FollowCell(float mostScaleChange)
    {
        if (slot == null || GetComponentBehaviour<TransformBehaviour>() is not { } view)
        {
            return;
        }

        view.SetPartOfGoalActive(isPartOfActiveGoal);
        float change = ScaleInCell(slot, slot.game.settings.generalSettings) - scaleInCell;
        scaleInCell += Math.Clamp(change, -mostScaleChange, mostScaleChange);
        view.slotOffsetPosition = slot.offsetPosition;
        view.slotLocalScale = slot.offsetScale * new Vector3(scaleInCell, scaleInCell, 1);
    }

    private float ScaleInCell(Slot cell, GeneralSettings settings)
    {
        float scale =
            isPowerup ? settings.bombScaleMult
            : isPickupElement ? settings.pickupScaleMult
            : settings.chipScaleMult;
        return cell.hasTellingGround ? scale * settings.groundScaleMult
            : cell.isSlotGravitySuspendedByComponentOtherThan(this) ? scale * settings.trapScaleMult
            : scale;
    }
}
