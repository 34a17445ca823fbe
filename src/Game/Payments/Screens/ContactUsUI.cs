using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Lets the button on its object begin a mail to support, and then hide the button's parent. The game doesn't use it:
/// the button is part of <see cref="DepositInfoUI"/>.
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
