using Corvella.Server.Tests;
using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

/// <summary>The bench's "paying" is a longer run, with every way to pay on both servers.</summary>
public sealed class PaymentTests
{
    [Fact]
    public void On_a_scaled_desktop_a_pack_can_be_paid_by_card_after_another_payment_page_was_left()
    {
        using RunningServer server = new(clock: null, "--paymentSandbox", "loopback");
        using PayingPlayer player = new(server.Folder, dotsPerInch: 144);
        player.EnterShop("paying", "360x640", isPayCenter: true);

        PaymentTours.LeaveWhileStarting(player);
        PaymentTours.Buy(player, "Apprentice", "Credit card");

        Assert.Equal([399], SandboxBook.Paid(server.Folder));
        player.CloseAndCheck();
    }
}
