using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Turns what happens to the window into the game's input events. The mouse is pointer 0.</summary>
internal sealed class WindowInput(InputState state, PointerEvents events)
{
    private readonly Hover hover = new();
    private readonly WindowKeyboard keyboard = new(state);
    private long lastUse = Stopwatch.GetTimestamp();
    private Vector2 lastPosition;
    private bool wasDown;
    private bool isClosed;

    /// <summary>Whether the player has closed the window since this was asked last.</summary>
    public bool TakeClosing()
    {
        bool wasClosed = isClosed;
        isClosed = false;
        return wasClosed;
    }

    /// <summary>Since the pointer was last moved or held, a key pressed or the wheel turned.</summary>
    public TimeSpan TimeUnused => Stopwatch.GetElapsedTime(lastUse);

    public void Poll()
    {
        events.Look();
        foreach (PointerEvents.PointerStep step in events.Steps)
        {
            FollowMouse(new Vector2(step.X, step.Y), step.IsDown ?? wasDown);
        }

        Raylib.PollInputEvents();

        // Raylib says so only until the next poll.
        isClosed |= Raylib.WindowShouldClose();
        FollowMouse(Raylib.GetMousePosition(), Raylib.IsMouseButtonDown(MouseButton.Left));
        float wheel = Raylib.GetMouseWheelMove();
        state.TurnWheel(wheel);
        if (keyboard.Poll() || wheel != 0 || wasDown)
        {
            lastUse = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>Over a button the pointer is a hand, and the button a little lighter.</summary>
    public void FollowHover()
    {
        bool wasOverButton = hover.IsOverButton;
        hover.Follow(Raylib.IsCursorOnScreen() ? lastPosition : null);
        if (hover.IsOverButton != wasOverButton)
        {
            Raylib.SetMouseCursor(wasOverButton ? MouseCursor.Default : MouseCursor.PointingHand);
        }
    }

    private void FollowMouse(Vector2 fromUpperLeft, bool isDown)
    {
        Vector2 mouse = fromUpperLeft * WindowFrame.PixelsPerUnit;
        Vector2 position = mouse with { Y = Raylib.GetRenderHeight() - mouse.Y };
        if (position != lastPosition)
        {
            lastPosition = position;
            lastUse = Stopwatch.GetTimestamp();
            state.Move(0, position);
        }

        if (isDown == wasDown)
        {
            return;
        }

        wasDown = isDown;
        if (isDown)
        {
            state.Press(0, position);
        }
        else
        {
            state.Release(0, position);
        }
    }
}
