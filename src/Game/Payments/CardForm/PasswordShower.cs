using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Shows and hides the text of a password field, with two buttons of which one is visible at a time. The game doesn't
/// use it: it asks for no password.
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

    public void OnShowPSW() => Mask(false);

    public void OnHidePSW() => Mask(true);

    private void Mask(bool isMasked)
    {
        show.Object.SetActive(isMasked);
        hide.Object.SetActive(!isMasked);
        inputField.IsMasked = isMasked;
    }
}
