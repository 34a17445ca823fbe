namespace VxMatch3;

/// <summary>Moves an empty basket. A basket with a piece follows the piece instead.</summary>
public sealed class MovingElement : SlotComponent
{
    public readonly ChipPhysics physics = new();

    private readonly ComponentMotion motion;

    public MovingElement() => motion = new ComponentMotion(this, physics);

    public TeleporterAnimation teleportAnimation => motion.teleportAnimation;

    public override int sortingOrder => HitOrder.Piece;
    public override long lastMoveFrameIndex => motion.lastMoveFrameIndex;
    public override float lastMoveTime => motion.lastMoveTime;
    public override bool isSlotSwapSuspended => motion.isActive;
    public override bool isSlotMatchingSuspended => motion.isActive;
    public override bool isSlotGravitySuspended => motion.isActive;
    public override bool isMoving => motion.isActive;
    public override bool isMoveByConveyorSuspended => motion.isActive;
    public override bool isMovingWithConveyor => true;
    public override bool isMovedByGravity => true;
    public override bool isPreventingOtherChipsToFallIntoSlot => true;

    public override void OnCreatedBySlot(Slot toSlot) => motion.StartCreated(toSlot);

    public override void OnMovedBySlotGravity(Slot fromSlot, Slot toSlot, MoveContentsToSlotParams moveParams) =>
        motion.Start(fromSlot, toSlot, moveParams.isFromPortal);

    public override void OnAddedToSlot(Slot slot) => physics.chip = this;

    public override void OnUpdate(float deltaTime)
    {
        if (slot is null)
        {
            return;
        }

        if (this.view is { } view)
        {
            view.slotOffsetPosition = slot.offsetPosition;
            view.slotLocalScale = slot.offsetScale;
        }

        bool isHeld = !motion.Advance(deltaTime);
        if (isHeld)
        {
            return;
        }

        slot.OnSlotComponentMadeATransformChange(this);
        if (!slot.isMovingElementRequired)
        {
            // The basket has been broken.
            RemoveFromGame();
        }
    }
}
