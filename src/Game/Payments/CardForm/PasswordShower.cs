using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Lets two buttons, of which one is seen at a time, show and hide what is typed into a password field. The game
/// doesn't use it: it asks for no password.
/// </summary>
public sealed class PasswordShower
{
    private readonly TextField inputField;
    private readonly Button show;
    private readonly Button hide;

    public PasswordShower(TextField inputField, Button show, Button hide)
    {
        (this.inputField, this.show, this.hide) = (inputField, show, hide);
        (show.Clicked, hide.Clicked) = (OnShowPSW, OnHidePSW);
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
