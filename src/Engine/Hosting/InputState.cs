using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// What the player does in this step. Events queue up between steps; a press, the way of the pointer and its release
/// are delivered in a step each, so that the shortest tap and the quickest swipe are seen whole.
/// </summary>
public sealed class InputState
{
    private readonly Queue<PointerEvent> events = new();
    private readonly List<PointerState> pointers = [];
    private bool backQueued;
    private string textQueued = "";
    private float wheelQueued;

    /// <summary>The pointers that are down or have just gone up, and the mouse.</summary>
    public IReadOnlyList<PointerState> Pointers => pointers;

    /// <summary>The back key (Escape) went down in this step.</summary>
    public bool WentBack { get; private set; }

    /// <summary>What was typed since the last step.</summary>
    public string TypedText { get; private set; } = "";

    /// <summary>How far the mouse wheel was turned since the last step; up is above 0.</summary>
    public float WheelLines { get; private set; }

    public void Press(int pointer, Vector2 position) =>
        events.Enqueue(new PointerEvent(pointer, position, PointerChange.Down));

    public void Move(int pointer, Vector2 position) =>
        events.Enqueue(new PointerEvent(pointer, position, PointerChange.Moved));

    public void Release(int pointer, Vector2 position) =>
        events.Enqueue(new PointerEvent(pointer, position, PointerChange.Up));

    public void PressBack() => backQueued = true;

    public void TurnWheel(float lines) => wheelQueued += lines;

    public void Type(string text) => textQueued += text;

    internal void BeginStep()
    {
        (WentBack, backQueued) = (backQueued, false);
        (TypedText, textQueued) = (textQueued, "");
        (WheelLines, wheelQueued) = (wheelQueued, 0);
        Settle();

        while (events.TryPeek(out PointerEvent next) && Take(next))
        {
            events.Dequeue();
        }
    }

    private void Settle()
    {
        for (int i = pointers.Count - 1; i >= 0; i--)
        {
            pointers[i] = pointers[i] with { WentDown = false, WentUp = false, HasMoved = false };
            if (!pointers[i].IsDown && pointers[i].Id != 0)
            {
                pointers.RemoveAt(i);
            }
        }
    }

    /// <summary>False leaves an event to the next step: it would hide what the pointer did before it in this one.</summary>
    private bool Take(PointerEvent next)
    {
        int index = pointers.Count - 1;
        while (index >= 0 && pointers[index].Id != next.Pointer)
        {
            index--;
        }

        PointerState state =
            index < 0 ? new PointerState(next.Pointer, next.Position, false, false, false) : pointers[index];
        bool endsWay = next.Change == PointerChange.Up && state.HasMoved;
        if (state.WentDown || state.WentUp || endsWay)
        {
            return false;
        }

        state = next.Change switch
        {
            PointerChange.Down => state with { Position = next.Position, IsDown = true, WentDown = !state.IsDown },
            PointerChange.Up => state with { Position = next.Position, IsDown = false, WentUp = state.IsDown },
            _ => state with { Position = next.Position, HasMoved = state.IsDown },
        };
        if (index < 0)
        {
            pointers.Add(state);
        }
        else
        {
            pointers[index] = state;
        }

        return true;
    }

    /// <summary>What a pointer has done.</summary>
    private enum PointerChange
    {
        Moved,
        Down,
        Up,
    }

    /// <summary>A change of a pointer that waits for its step.</summary>
    private readonly record struct PointerEvent(int Pointer, Vector2 Position, PointerChange Change);
}
