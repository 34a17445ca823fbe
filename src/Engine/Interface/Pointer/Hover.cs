using System.Numerics;

namespace Corvella.Engine;

/// <summary>Lightens the button under the mouse.</summary>
internal sealed class Hover
{
    /// <summary>How often a still mouse is checked, since buttons may appear and vanish under it.</summary>
    private const int StepsBetweenChecks = 8;

    /// <summary>In square canvas units. A larger button covers the whole screen, and isn't lightened.</summary>
    private const float MaxButtonArea = 1_000_000;

    private readonly List<Image> highlighted = [];
    private Button? button;
    private Vector2? lastMouse;
    private long nextCheck;

    public bool IsOverButton => button is not null;

    /// <param name="mouse">The mouse's position; null while it is outside the window.</param>
    public void Follow(Vector2? mouse)
    {
        Host host = Host.Current;
        if (mouse == lastMouse && host.Clock.FrameCount < nextCheck)
        {
            return;
        }

        lastMouse = mouse;
        nextCheck = host.Clock.FrameCount + StepsBetweenChecks;
        PointerTarget? target = mouse is { } position ? host.Pointers.TargetAt(position) : null;
        Button? newButton = AsButton(target);
        if (newButton != button)
        {
            button = newButton;
            highlighted.ForEach(static image => image.IsHighlighted = false);
            highlighted.Clear();
            Highlight(button?.Object);
        }
    }

    private static Button? AsButton(PointerTarget? target)
    {
        if (target is not Button { CanAnswer: true } button || button.Object.Get<UiBox>() is not { } box)
        {
            return null;
        }

        float area = box.Frame.Width * box.Frame.Height;
        return area < MaxButtonArea ? button : null;
    }

    private void Highlight(SceneObject? part)
    {
        if (part is null)
        {
            return;
        }

        if (part.Get<Image>() is { } image)
        {
            image.IsHighlighted = true;
            highlighted.Add(image);
        }

        part.ChildList.ForEach(Highlight);
    }
}
