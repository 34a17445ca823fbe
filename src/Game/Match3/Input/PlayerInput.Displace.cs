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
            bool isFingerDown = mouseParamsDisplace.isMouseDown;
            bool isGestureRunning = mouseParams.isMouseDown;
            bool endsWithGesture = settings.switchImmediateIfPossible || settings.useMouse1ForBouncy;
            return settings.enableBouncyMode && isFingerDown && (isGestureRunning || !endsWithGesture);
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

        // The springs set the offsets first, because previews add to these offsets.
        UpdateDisplaceIntegration();
        bool isBoardStill = settings.inputLineMode && !isWaitingForPreview;
        if (isBoardStill)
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

    /// <summary>The position of the finger. After its release, the position of the press.</summary>
    private Vector3 PreviewedPosition()
    {
        Vector3 drag = mouseParams.isMouseDown ? LimitedDrag(mouseParams) : Vector3.Zero;
        return mouseParams.mouseDownPositon + drag;
    }

    /// <summary>The offset from the press to the finger, up to the longest drag that counts.</summary>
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

    /// <summary>Lets the springs move the pieces of all cells.</summary>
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
        Vector3 fingerPosition = finger.mouseDownPositon + drag;
        Vector3 axis = AxisOf(drag);
        float threshold = game!.slotPhysicalSize.X * sizeToSwitch;
        bool isShortDrag = MathF.Abs(drag.X) < threshold && MathF.Abs(drag.Y) < threshold;
        float pull = settings.displacePull * Host.Current.Clock.Delta;
        foreach (Slot slot in game.board.sortedSlotsUpdateList)
        {
            Vector3 toFinger = (fingerPosition - slot.localPositionOfPiece) with { Z = 0 };
            float distance = MathF.Abs(toFinger.X) + MathF.Abs(toFinger.Y); // along the row and the column
            if (slot.isSlotGravitySuspendedByComponent || distance >= settings.maxDistance)
            {
                slot.LeaveToSpring();
                continue;
            }

            // 0 at the finger, 1 where the pieces stop leaning.
            float relativeDistance = settings.maxDistance > 0 ? distance / settings.maxDistance : 0;
            slot.EaseOffsetTowards(DisplaceTarget(toFinger, axis, relativeDistance, isShortDrag), pull);
            slot.offsetScale = IsAcross(slot, firstHitSlot, axis) ? ScaleAt(relativeDistance) : Vector3.One;
        }
    }

    private Vector3 ScaleAt(float relativeDistance)
    {
        float fade = Math.Clamp(settings.scaleCurve.At(relativeDistance), 0, 1);
        return Vector3.Lerp(settings.displaceScale, Vector3.One, fade);
    }

    /// <summary>The offset that a piece leans to: along the drag, or towards a finger that rests.</summary>
    private Vector3 DisplaceTarget(Vector3 toFinger, Vector3 axis, float relativeDistance, bool isShortDrag)
    {
        bool isResting = axis == Vector3.Zero;
        if (isResting)
        {
            float fade = Math.Clamp(settings.displaceCurve.At(relativeDistance), 0, 1);
            return Motion.Direction(Vector3.Zero, toFinger) * (settings.maxDisplaceBck * (1 - fade));
        }

        bool isFingerAhead = Vector3.Dot(axis, toFinger) > 0;
        float push = isFingerAhead ? settings.velocityDisplaceFwd : settings.velocityDisplaceBck;
        push *= isShortDrag ? settings.noDragFactor : 1;
        push *= 1 - Math.Clamp(settings.velocityDisplaceCurve.At(relativeDistance), 0, 1);
        return axis * Math.Clamp(push, -settings.maxOffsetVelocity, settings.maxOffsetVelocity);
    }

    /// <summary>Whether a cell is in line with the pressed cell, across the drag. True without a drag.</summary>
    private static bool IsAcross(Slot slot, Slot pressed, Vector3 axis)
    {
        bool isHorizontalDrag = axis.X != 0;
        if (isHorizontalDrag)
        {
            return slot.position.x == pressed.position.x;
        }

        bool isVerticalDrag = axis.Y != 0;
        if (isVerticalDrag)
        {
            return slot.position.y == pressed.position.y;
        }

        return true;
    }

    /// <summary>The unit vector along a row or column that is closest to a drag. Zero without a drag.</summary>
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
