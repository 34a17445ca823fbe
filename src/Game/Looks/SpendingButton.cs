using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>
/// A button that costs the player something. It takes no press that was meant for what lay in its place a moment ago: none
/// that began before it was fully seen, none that goes on with earlier taps, and no swipe.
/// </summary>
public sealed class SpendingButton(Action clicked) : Button(clicked)
{
    /// <summary>What it takes to notice that something new has come.</summary>
    private const float SecondsToSee = 0.3f;

    /// <summary>Who taps on and on does so more often than this.</summary>
    private const float SecondsOfRest = 1;

    /// <summary>In canvas units; about half a cell of the board.</summary>
    private const float LongestSlip = 60;

    /// <summary>In canvas units; taps further apart were aimed anew.</summary>
    private const float SamePlace = 150;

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

    /// <summary>Taps on a board, on nothing, or on a button that refuses them go on wherever they fall.</summary>
    protected override bool IsMeantBy(PointerEvent pointer) =>
        pointer.TapBefore is not { } before
        || Host.Current.Clock.UnscaledTime - before.Time >= SecondsOfRest
        || (before.Taker is Button && DistanceFrom(before.Position, pointer) > SamePlace);

    protected override void OnClick(PointerEvent pointer)
    {
        if (DistanceFrom(pointer.PressPosition, pointer) <= LongestSlip)
        {
            base.OnClick(pointer);
        }
    }

    private static float DistanceFrom(Vector2 pixel, PointerEvent pointer) =>
        Vector3.Distance(pointer.Camera.ScreenToWorld(pixel), pointer.WorldPosition) * Sprite.UnitsPerWorldUnit;
}
