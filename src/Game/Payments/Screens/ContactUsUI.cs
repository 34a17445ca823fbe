using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Begins a mail to support when a button is clicked, and hides the button's parent. The game doesn't use this class.
/// </summary>
public sealed class ContactUsUI : Component
{
    protected override void Wake() => Object.Get<Button>()?.Clicked = OnClicked;

    private void OnClicked()
    {
        DepositInfoUI.SendServiceEmail();
        Object.Parent?.SetActive(false);
    }
}
