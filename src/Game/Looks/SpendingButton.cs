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

    /// <summary>In canvas units; about half a cell of the board. What goes further is a swipe and no tap.</summary>
    private const float LongestSlip = 60;

    /// <summary>In canvas units; taps further apart were aimed anew.</summary>
    private const float SamePlace = 150;

    private SceneObject? topScreen;
    private float secondsSeen;

    /// <summary>Whether the back key may do the same now. Pressed on and on, it was meant for the screens above.</summary>
    public bool IsMeantByBackKey => IsInteractable && NavigationManager.instance?.SecondsSinceBack >= SecondsOfRest;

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
        || SecondsSince(before) >= SecondsOfRest
        || Distance(before.Position, before.End, pointer.Camera) > LongestSlip
        || (before.Taker is Button && IsAimedAnew(before, pointer));

    protected override void OnClick(PointerEvent pointer)
    {
        if (Distance(pointer.PressPosition, pointer.Position, pointer.Camera) <= LongestSlip)
        {
            base.OnClick(pointer);
        }
    }

    /// <summary>Elsewhere, or beside a button that was in sight together with this one: a booster lies close to "Play".</summary>
    private bool IsAimedAnew(PointerEvent.Tap before, PointerEvent pointer) =>
        Distance(before.Position, pointer.Position, pointer.Camera) > SamePlace
        || (
            secondsSeen > SecondsSince(before)
            && !Object.Get<UiBox>()!.Contains(pointer.Camera.ScreenToWorld(before.Position))
        );

    private static double SecondsSince(PointerEvent.Tap tap) => Host.Current.Clock.UnscaledTime - tap.Time;

    private static float Distance(Vector2 from, Vector2 to, Camera camera) =>
        Vector3.Distance(camera.ScreenToWorld(from), camera.ScreenToWorld(to)) * Sprite.UnitsPerWorldUnit;
}
