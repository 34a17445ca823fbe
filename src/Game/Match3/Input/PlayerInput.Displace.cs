using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The pieces near the finger lean along the drag and spring back.</summary>
public sealed partial class PlayerInput
{
    private bool isDisplacing =>
        mouseParamsDisplace.isMouseDown
        && settings.enableBouncyMode
        && !settings.inputLineMode
        && (mouseParams.isMouseDown || !(settings.switchImmediateIfPossible || settings.useMouse1ForBouncy));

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

        // Previews add their trembling to where the springs stand, also while a released gesture waits for them.
        UpdateDisplaceIntegration();
        if (mouseParams.activeAffector is { } preview)
        {
            preview.OnUpdate();
        }
        else if (isDisplacing)
        {
            ApplyDisplace(finger, finger.firstHitSlot!);
        }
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
            Rest(slot);
        }
    }

    /// <summary>Leaves a cell to its spring.</summary>
    private static void Rest(Slot slot)
    {
        slot.prevOffsetPosition = Vector3.Zero;
        slot.offsetScale = Vector3.One;
        slot.positionIntegrator.ResetAcceleration();
    }

    private void ApplyDisplace(MouseParams finger, Slot firstHitSlot)
    {
        Vector3 drag = IsSwapSuspended(firstHitSlot)
            ? Vector3.Zero
            : LocalMatch3Pos(finger.MousePosition(input)) - finger.mouseDownPositon;
        drag = Direction(drag) * MathF.Min(drag.Length(), settings.maxDistanceCurrentPos);
        Vector3 position = finger.mouseDownPositon + drag;
        Vector3 axis = AxisOf(drag);
        float threshold = game!.slotPhysicalSize.X * sizeToSwitch;
        bool isNoDrag = MathF.Abs(drag.X) < threshold && MathF.Abs(drag.Y) < threshold;
        foreach (Slot slot in game.board.sortedSlotsUpdateList)
        {
            Vector3 centre =
                slot.chip?.GetComponentBehaviour<TransformBehaviour>()?.localPosition ?? slot.localPositionOfCenter;
            Vector3 toFinger = (position - centre) with { Z = 0 };
            float distance = MathF.Abs(toFinger.X) + MathF.Abs(toFinger.Y);
            if (slot.isSlotGravitySuspendedByComponent || distance >= settings.maxDistance)
            {
                Rest(slot);
                continue;
            }

            float t = settings.maxDistance > 0 ? distance / settings.maxDistance : 0;
            Follow(slot, DisplaceTarget(toFinger, axis, t, isNoDrag));
            slot.offsetScale = IsAcross(slot, firstHitSlot, axis)
                ? Vector3.Lerp(settings.displaceScale, Vector3.One, Math.Clamp(settings.scaleCurve.At(t), 0, 1))
                : Vector3.One;
        }
    }

    /// <summary>Where a cell leans: along the drag, or towards the finger while that rests.</summary>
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
        return Direction(toFinger) * (pull * (1 - Math.Clamp(settings.displaceCurve.At(t), 0, 1)));
    }

    private void Follow(Slot slot, Vector3 target)
    {
        float share = Math.Clamp(settings.displacePull * Host.Current.Clock.Delta, 0, 1);
        slot.offsetPosition = Vector3.Lerp(slot.prevOffsetPosition, target, share);
        slot.prevOffsetPosition = slot.offsetPosition;
        slot.positionIntegrator.SetPosition(slot.offsetPosition);
    }

    /// <summary>On the line through the pressed cell that runs across the drag.</summary>
    private static bool IsAcross(Slot slot, Slot pressed, Vector3 axis) =>
        (axis.X == 0 || slot.position.x == pressed.position.x)
        && (axis.Y == 0 || slot.position.y == pressed.position.y);

    private static Vector3 AxisOf(Vector3 drag)
    {
        if (drag.X == 0 && drag.Y == 0)
        {
            return Vector3.Zero;
        }

        return MathF.Abs(drag.X) > MathF.Abs(drag.Y)
            ? new Vector3(drag.X >= 0 ? 1 : -1, 0, 0)
            : new Vector3(0, drag.Y >= 0 ? 1 : -1, 0);
    }

    private static Vector3 Direction(Vector3 vector)
    {
        float length = vector.Length();
        return length > 1e-5f ? vector / length : Vector3.Zero;
    }
}
