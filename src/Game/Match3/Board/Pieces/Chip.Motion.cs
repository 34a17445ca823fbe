namespace VxMatch3;

public sealed partial class Chip
{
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
        wobbleAnimation.Update(deltaTime);
        FollowCell(GetComponentBehaviour<TransformBehaviour>());
        if (motion.Advance(deltaTime))
        {
            slot.OnSlotComponentMadeATransformChange(this);
            if (isFallingPickupElement && slot.isExitForFallingChip && !slot.isSlotGravitySuspended)
            {
                DoDestroyFallingPickupElement();
            }
        }
    }

    /// <summary>The view keeps the marker of its goal and follows the cell when a touch pushes it.</summary>
    private void FollowCell(TransformBehaviour? view)
    {
        if (view == null || slot == null)
        {
            return;
        }

        view.SetPartOfGoalActive(isPartOfActiveGoal);
        float scale = ScaleInCell(slot.game.settings.generalSettings);
        view.slotOffsetPosition = slot.offsetPosition;
        view.slotLocalScale = slot.offsetScale with { X = slot.offsetScale.X * scale, Y = slot.offsetScale.Y * scale };
    }

    private float ScaleInCell(GeneralSettings settings)
    {
        float scale =
            isPowerup ? settings.bombScaleMult
            : isPickupElement ? settings.pickupScaleMult
            : settings.chipScaleMult;
        bool isTrapped = slot?.isSlotGravitySuspendedByComponentOtherThan(this) == true;
        return isTrapped ? scale * settings.trapScaleMult : scale;
    }
}
