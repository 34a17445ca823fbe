using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// A button that shows the text of a password field, and a button that hides it. The game doesn't use this class.
/// </summary>
public sealed class PasswordShower
{
    private readonly TextField inputField;
    private readonly Button show;
    private readonly Button hide;

    public PasswordShower(TextField inputField, Button show, Button hide)
    {
        this.inputField = inputField;
        this.show = show;
        this.hide = hide;
        show.Clicked = OnShowPSW;
        hide.Clicked = OnHidePSW;
    }

    public void OnShowPSW() => Mask(isMasked: false);

    public void OnHidePSW() => Mask(isMasked: true);

    private void Mask(bool isMasked)
    {
        show.Object.SetActive(isMasked);
        hide.Object.SetActive(!isMasked);
        inputField.IsMasked = isMasked;
    }
}
