namespace Corvella.Engine;

/// <summary>Calls back when it is clicked; gives way a little under the pointer.</summary>
public class Button : PointerTarget
{
    private PressLook look;

    public Button() { }

    public Button(Action clicked) => Clicked = clicked;

    public Action? Clicked { get; set; }

    /// <summary>Plays the sound of this button.</summary>
    public Action? Sound { get; set; }

    protected internal override void OnPointerDown(PointerEvent pointer) => look.Press();

    protected internal override void OnPointerUp(PointerEvent pointer) => look.Release();

    protected internal override void OnClick(PointerEvent pointer)
    {
        Sound?.Invoke();
        Clicked?.Invoke();
    }

    protected internal override void Update() => look.Step(Object, Host.Current.Clock.UnscaledDelta);

    protected internal override void OnDisable() => look.End(Object);
}
