using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <content>Turns the camera with a finger, and lets it coast afterwards.</content>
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
            Follow(inputHandler);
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

    private void Follow(InputHandler fingers)
    {
        inputState.isDown = fingers.IsDown(inputState.touchId);
        if (!inputState.isDown)
        {
            return;
        }

        Vector2 position = fingers.Position(inputState.touchId);
        Vector2 delta = position - inputState.lastPosition;
        Vector2 fastest = new(inertiaSettings.maxVelocity);
        float affinity = Math.Clamp(inertiaSettings.affinityToNew, 0, 1);
        inputState.inertia = Vector2.Lerp(inputState.inertia, Vector2.Clamp(delta, -fastest, fastest), affinity);
        inputState.lastPosition = position;
        Move(delta);
    }

    private void UpdateInertia()
    {
        Vector2 speed = Vector2.Abs(inputState.inertia);
        if (Math.Max(speed.X, speed.Y) >= inertiaSettings.minInertia)
        {
            inputState.inertia *= 1 - Math.Clamp(Host.Current.Clock.UnscaledDelta * inertiaSettings.dragSpeed, 0, 1);
            Move(inputState.inertia);
        }
    }

    /// <summary>The finger that turns the camera, and the speed at which the camera coasts afterwards.</summary>
    private struct InputState
    {
        public bool isDown;
        public int touchId;
        public Vector2 lastPosition;

        /// <summary>The speed in pixels per step.</summary>
        public Vector2 inertia;
    }
}
