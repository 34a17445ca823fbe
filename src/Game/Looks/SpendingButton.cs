using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>
/// A button that costs the player something. Whenever it comes up it fills with colour, and until it is full it takes no
/// press: that may be meant for what lay in its place a moment ago.
/// </summary>
public sealed class SpendingButton(Action clicked) : Button(clicked)
{
    /// <summary>Enough where the player has asked for what comes.</summary>
    private const float SecondsToSee = 0.4f;

    /// <summary>What it takes to see something unexpected, and to hold the finger back.</summary>
    private const float SecondsToNotice = 1.5f;

    /// <summary>In canvas units; about half a cell of the board. What goes further is a swipe and no tap.</summary>
    private const float LongestSlip = 60;

    private readonly PaleCover cover = new();
    private SceneObject? topScreen;
    private double arrival;

    /// <summary>It came up while the player looked at another window.</summary>
    private bool cameUnseen;

    /// <summary>It may come up in the middle of play, also in answer to a press that was to do something else.</summary>
    public bool ComesUnasked { get; set; }

    /// <summary>A press costs nothing now, as where coins are missing, so it needn't wait.</summary>
    public bool OnlyExplains { get; set; }

    private static SceneObject? TopScreen => NavigationManager.instance?.CurrentScreen;

    private static double Now => Host.Current.Clock.UnscaledTime;

    protected override void OnEnable() => ComeUp();

    /// <summary>The click that brings the window back may be meant for the board that lay there.</summary>
    protected override void OnFocus(bool focused)
    {
        if (focused && cameUnseen)
        {
            ComeUp();
        }
    }

    protected override void Update()
    {
        base.Update();
        if (TopScreen != topScreen || OnlyExplains)
        {
            ComeUp();
        }
        else
        {
            Fill();
        }
    }

    protected override void OnClick(PointerEvent pointer)
    {
        Vector3 pressed = pointer.Camera.ScreenToWorld(pointer.PressPosition);
        if (Vector3.Distance(pressed, pointer.WorldPosition) * Sprite.UnitsPerWorldUnit <= LongestSlip)
        {
            base.OnClick(pointer);
        }
    }

    /// <summary>Also from under a screen that lay over it, which the next press may still be meant for.</summary>
    private void ComeUp()
    {
        (topScreen, arrival, cameUnseen) = (TopScreen, Now, !Host.Current.HasFocus);
        Fill();
    }

    private void Fill()
    {
        float colour = OnlyExplains ? 1 : (float)(Now - arrival) / (ComesUnasked ? SecondsToNotice : SecondsToSee);
        IsInteractable = colour >= 1;
        cover.Show(Object, colour);
    }
}
