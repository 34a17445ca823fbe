using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Makes the button on its object write to support, and then puts away what holds that button. The game doesn't use it:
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
