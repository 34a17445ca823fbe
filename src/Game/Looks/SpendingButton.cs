using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>
/// A button that costs the player something. It takes no press that began before it was fully seen, and no swipe: both
/// were meant for what lay in its place a moment ago.
/// </summary>
public sealed class SpendingButton(Action clicked) : Button(clicked)
{
    /// <summary>What it takes to notice that something new has come.</summary>
    private const float SecondsToSee = 0.3f;

    /// <summary>In canvas units; about half a cell of the board.</summary>
    private const float LongestSlip = 60;

    private SceneObject? topScreen;
    private float secondsSeen;

    protected override void OnEnable() => (secondsSeen, IsInteractable) = (0, false);

    protected override void Update()
    {
        base.Update();
        SceneObject? top = NavigationManager.instance?.CurrentScreen;
        bool isSeen = top == topScreen && CanvasGroup.AlphaAt(Object) >= 1;
        topScreen = top;
        secondsSeen = isSeen ? secondsSeen + Host.Current.Clock.UnscaledDelta : 0;
        IsInteractable = secondsSeen >= SecondsToSee;
    }

    protected override void OnClick(PointerEvent pointer)
    {
        float slip = Vector3.Distance(pointer.Camera.ScreenToWorld(pointer.PressPosition), pointer.WorldPosition);
        if (slip * Sprite.UnitsPerWorldUnit <= LongestSlip)
        {
            base.OnClick(pointer);
        }
    }
}
