using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <content>Lets the pieces near the finger lean along the drag and spring back.</content>
public sealed partial class PlayerInput
{
    private bool isDisplacing
    {
        get
        {
            bool isOnlyDuringGesture = settings.switchImmediateIfPossible || settings.useMouse1ForBouncy;
            bool isFingerFollowed = mouseParams.isMouseDown || !isOnlyDuringGesture;
            return settings.enableBouncyMode && mouseParamsDisplace.isMouseDown && isFingerFollowed;
        }
    }

    private void UpdateDisplace()
    {
        MouseParams finger = mouseParamsDisplace;
        if (finger.IsDown(input))
        {
            StartDisplace(finger);
        }

        if (finger.IsUp(input))
        {
            ResetDisplace();
            finger.Clear();
        }

        // The springs come first: previews add their trembling to the offsets that the springs set.
        UpdateDisplaceIntegration();
        if (settings.inputLineMode && mouseParams.mouseUpEnum is null)
        {
            return;
        }

        if (mouseParams.activeAffector is { } preview)
        {
            preview.OnUpdate(new AffectorUpdateParams(PreviewedPosition(), mouseParams, this));
        }
        else if (isDisplacing)
        {
            ApplyDisplace(finger, finger.firstHitSlot!);
        }
    }

    /// <summary>The position of the finger; after its release, the position of the press.</summary>
    private Vector3 PreviewedPosition() =>
        mouseParams.mouseDownPositon + (mouseParams.isMouseDown ? LimitedDrag(mouseParams) : Vector3.Zero);

    private Vector3 LimitedDrag(MouseParams finger)
    {
        Vector3 position = LocalMatch3Pos(finger.MousePosition(input));
        float length = MathF.Min(Vector3.Distance(finger.mouseDownPositon, position), settings.maxDistanceCurrentPos);
        return Motion.Direction(finger.mouseDownPositon, position) * length;
    }

    private void StartDisplace(MouseParams finger)
    {
        finger.Clear();
        finger.SetPointerIdToFirstDownPointer(input);
        finger.mouseDownPositon = LocalMatch3Pos(finger.MousePosition(input));
        finger.firstHitSlot = GetSlot(finger.mouseDownPositon);
        finger.isMouseDown = true;
        if (finger.firstHitSlot is null or { isSlotSwapSuspended: true })
        {
            ResetDisplace();
            finger.Clear();
        }
    }

    private void UpdateDisplaceIntegration()
    {
        float deltaTime = Host.Current.Clock.Delta;
        foreach (Slot slot in game!.board.sortedSlotsUpdateList)
        {
            slot.positionIntegrator.Update(deltaTime, settings.dampingFactor, settings.stiffness);
            slot.offsetPosition = slot.positionIntegrator.currentPosition;
        }
    }

    private void ResetDisplace()
    {
        foreach (Slot slot in game!.board.sortedSlotsUpdateList)
        {
            slot.LeaveToSpring();
        }
    }

    private void ApplyDisplace(MouseParams finger, Slot firstHitSlot)
    {
        Vector3 drag = IsSwapSuspended(firstHitSlot) ? Vector3.Zero : LimitedDrag(finger);
        Vector3 position = finger.mouseDownPositon + drag;
        Vector3 axis = AxisOf(drag);
        float threshold = game!.slotPhysicalSize.X * sizeToSwitch;
        bool isNoDrag = MathF.Abs(drag.X) < threshold && MathF.Abs(drag.Y) < threshold;
        float pull = settings.displacePull * Host.Current.Clock.Delta;
        foreach (Slot slot in game.board.sortedSlotsUpdateList)
        {
            Vector3 toFinger = (position - slot.localPositionOfPiece) with { Z = 0 };
            float distance = MathF.Abs(toFinger.X) + MathF.Abs(toFinger.Y);
            if (slot.isSlotGravitySuspendedByComponent || distance >= settings.maxDistance)
            {
                slot.LeaveToSpring();
                continue;
            }

            float t = settings.maxDistance > 0 ? distance / settings.maxDistance : 0;
            slot.EaseOffsetTowards(DisplaceTarget(toFinger, axis, t, isNoDrag), pull);
            slot.offsetScale = IsAcross(slot, firstHitSlot, axis)
                ? Vector3.Lerp(settings.displaceScale, Vector3.One, Math.Clamp(settings.scaleCurve.At(t), 0, 1))
                : Vector3.One;
        }
    }

    /// <summary>How far a cell leans: along the drag, or towards a finger that rests.</summary>
    private Vector3 DisplaceTarget(Vector3 toFinger, Vector3 axis, float t, bool isNoDrag)
    {
        bool isInFront = Vector3.Dot(axis, toFinger) > 0;
        float push = isInFront ? settings.velocityDisplaceFwd : settings.velocityDisplaceBck;
        push *= isNoDrag ? settings.noDragFactor : 1;
        push *= 1 - Math.Clamp(settings.velocityDisplaceCurve.At(t), 0, 1);
        push = Math.Clamp(push, -settings.maxOffsetVelocity, settings.maxOffsetVelocity);
        if (axis != Vector3.Zero)
        {
            return axis * push;
        }

        float pull = isInFront ? settings.maxDisplaceFwd : settings.maxDisplaceBck;
        return Motion.Direction(Vector3.Zero, toFinger) * (pull * (1 - Math.Clamp(settings.displaceCurve.At(t), 0, 1)));
    }

    /// <summary>
    /// Whether a cell is on the line through the pressed cell that runs across the drag. Without a drag, every cell is.
    /// </summary>
    private static bool IsAcross(Slot slot, Slot pressed, Vector3 axis) =>
        (axis.X == 0 || slot.position.x == pressed.position.x)
        && (axis.Y == 0 || slot.position.y == pressed.position.y);

    /// <summary>The unit vector along a row or column that is closest to a drag; zero without a drag.</summary>
    internal static Vector3 AxisOf(Vector3 drag)
    {
        if (drag.X == 0 && drag.Y == 0)
        {
            return Vector3.Zero;
        }

        return MathF.Abs(drag.X) > MathF.Abs(drag.Y)
            ? new Vector3(drag.X >= 0 ? 1 : -1, 0, 0)
            : new Vector3(0, drag.Y >= 0 ? 1 : -1, 0);
    }
}
