using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <content>Turns the camera with a finger. After a flick, the camera slows down gradually.</content>
public sealed partial class CarCamera
{
    private InputHandler? inputHandler;
    private InputState inputState;

    public InertiaSettings inertiaSettings { get; init; } = new();

    private void UpdateInputHandler()
    {
        if (inputHandler is null)
        {
            return;
        }

        if (inputState.isDown)
        {
            FollowFinger(inputHandler);
        }
        else if (inputHandler.FirstDownPointer() is { } pointer)
        {
            inputState = new InputState
            {
                isDown = true,
                touchId = pointer.pointerId,
                lastPosition = pointer.position,
            };
        }
        else
        {
            UpdateInertia();
        }
    }

    private void FollowFinger(InputHandler fingers)
    {
        inputState.isDown = fingers.IsDown(inputState.touchId);
        if (!inputState.isDown)
        {
            return;
        }

        Vector2 position = fingers.Position(inputState.touchId);
        Vector2 delta = position - inputState.lastPosition;
        inputState.lastPosition = position;
        Move(delta);

        // The speed after the drag is an average of the last movements.
        Vector2 maxSpeed = new(inertiaSettings.maxVelocity);
        Vector2 speed = Vector2.Clamp(delta, -maxSpeed, maxSpeed);
        float weight = Math.Clamp(inertiaSettings.affinityToNew, 0, 1);
        inputState.inertia = Vector2.Lerp(inputState.inertia, speed, weight);
    }

    private void UpdateInertia()
    {
        Vector2 speed = Vector2.Abs(inputState.inertia);
        if (Math.Max(speed.X, speed.Y) >= inertiaSettings.minInertia)
        {
            float loss = Math.Clamp(Host.Current.Clock.UnscaledDelta * inertiaSettings.dragSpeed, 0, 1);
            inputState.inertia *= 1 - loss;
            Move(inputState.inertia);
        }
    }

    /// <summary>The finger that turns the camera, and the speed after the drag.</summary>
    private struct InputState
    {
        public bool isDown;
        public int touchId;
        public Vector2 lastPosition;

        /// <summary>In pixels per step.</summary>
        public Vector2 inertia;
    }
}
