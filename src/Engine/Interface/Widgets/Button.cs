namespace Corvella.Engine;

/// <summary>Calls back when it is clicked; gives way a little under the pointer.</summary>
public class Button : PointerTarget
{
    private PressLook look;
    private bool isMeant;

    public Button() { }

    public Button(Action clicked) => Clicked = clicked;

    public Action? Clicked { get; set; }

    /// <summary>False lets it give way and no more: a click counts if it begins and ends while this is true.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Plays the sound of this button.</summary>
    public Action? Sound { get; set; }

    /// <summary>False for a button as large as the window, which keeps its size under the pointer.</summary>
    public bool GivesWay { get; init; } = true;

    protected internal override void OnPointerDown(PointerEvent pointer)
    {
        isMeant = IsInteractable;
        if (GivesWay)
        {
            look.Press();
        }
    }

    protected internal override void OnPointerUp(PointerEvent pointer) => look.Release();

    protected internal override void OnClick(PointerEvent pointer)
    {
        if (isMeant && IsInteractable)
        {
            Sound?.Invoke();
            Clicked?.Invoke();
        }
    }

    protected internal override void Update() => look.Step(Object, Host.Current.Clock.UnscaledDelta);

    protected internal override void OnDisable() => look.End(Object);
}
