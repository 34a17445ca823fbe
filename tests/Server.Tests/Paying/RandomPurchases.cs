using Corvella.Engine;
using Corvella.Framework;
using Corvella.Payments;

namespace Corvella.Server.Tests;

/// <summary>Buys and buys over a network that does its worst; in the end the packs must be those that were paid for.</summary>
/// <param name="seed">Of all that happens.</param>
/// <param name="isForeign">At a <see cref="ForeignCentre"/>.</param>
public sealed class RandomPurchases(int seed, bool isForeign)
{
    private static readonly string[] Cards =
    [
        TestCards.Good,
        TestCards.Good,
        TestCards.Declined,
        TestCards.WithPage,
        TestCards.ForSystemBrowser,
        TestCards.Unknown,
    ];
    private static readonly string[] Choices = ["pay", "pay", "pay", "decline", "pending"];
    private static readonly string[] Garbage =
    [
        "",
        "<html>",
        "null",
        "{}",
        """{"status":1,"code":0}""",
        // Not with a foreign centre: it neither says that a number is unknown, nor ever that nothing is being paid.
        """{"status":1,"data":{}}""",
        """{"status":1,"data":{"step":"complete","order_no":"1"}}""",
    ];

    private readonly Random random = new(seed);
    private readonly ShiftedClock clock = new();
    private Action? olderSaves;

    public int Restarts { get; private set; }

    public int Syncs { get; private set; }

    public int Paid { get; private set; }

    public long Orders { get; private set; }

    public int GoodCards { get; private set; }

    public void Run(int count)
    {
        using RunningServer server = Buyer.NewServer(clock);
        using Buyer buyer = new(server);
        Func<HttpCall, HttpReply> centre = isForeign ? new ForeignCentre(server, clock).Answer : server.Answer;
        for (int done = 1; done <= count; done++)
        {
            buyer.Wire = call => Mangle(centre, call);
            buyer.Delay = _ => Chance(0.15) ? random.NextSingle() * 20 : 0;
            int paidBefore = SandboxBook.Paid(server.Folder).Count;
            Buy(buyer);
            if (SandboxBook.Paid(server.Folder).Count > paidBefore + 1)
            {
                throw new InvalidOperationException("One wish to buy was charged twice.");
            }

            if (done % 25 == 0 || done == count)
            {
                Settle(server, centre, buyer);
            }
        }

        buyer.CheckSecrets();
        (Paid, Orders) = (SandboxBook.Paid(server.Folder).Count, SandboxBook.Orders(server.Folder));
    }

    /// <summary>Whatever was left half way, a good card pays; unless another may have been charged, whose answer was lost.</summary>
    private void PayByCard(RunningServer server, Buyer buyer)
    {
        string pack = OneOf(SandboxBook.Products);
        List<PendingOrder> open = PendingOrders.Instance!.FindAll(new() { id = ChargeId.Of(pack) });
        if (
            isForeign
            && open.Exists(static order => order.isByCard && (order.order_no is null || order.unpaidState is null))
        )
        {
            return;
        }

        int paidBefore = SandboxBook.Paid(server.Folder).Count;
        buyer.Choose(pack);
        buyer.PayByCard(TestCards.Good);
        buyer.Run(4);
        if (SandboxBook.Paid(server.Folder).Count != paidBefore + 1)
        {
            throw new InvalidOperationException($"A good card doesn't pay: {PaymentNotice.Shown}");
        }

        GoodCards++;
    }

    private bool Chance(double share) => random.NextDouble() < share;

    private T OneOf<T>(T[] all) => all[random.Next(all.Length)];

    private HttpReply? Mangle(Func<HttpCall, HttpReply> centre, HttpCall call)
    {
        HttpReply? reply = Chance(0.1) ? null : centre(call);
        return Chance(0.15) ? null
            : Chance(0.08) ? new HttpReply(OneOf(isForeign ? Garbage[..^2] : Garbage), OneOf([200, 200, 502]))
            : reply;
    }

    private void Buy(Buyer buyer)
    {
        Services.instance.isPayCenter = Chance(0.5);
        buyer.Choose(OneOf(SandboxBook.Products));
        int opened = buyer.Host.Shell.Opened.Count;
        if (Chance(0.4))
        {
            buyer.PayByCard(OneOf(Cards));
        }
        else
        {
            buyer.PayBy(OneOf([Channels.Paypal, Channels.CashApp]));
        }

        buyer.Run(random.NextSingle() * 3);
        if (buyer.Browser.Shown is not null && Chance(0.85))
        {
            buyer.DecideOnPage(OneOf(Choices));
        }
        else if (buyer.Host.Shell.Opened.Count > opened)
        {
            buyer.Decide(buyer.Host.Shell.Opened[^1], OneOf(Choices));
        }

        buyer.Run(random.NextSingle() * 2.5f);
        while (CreditCardUI.IsShown && Chance(0.7))
        {
            CreditCardUI.Instance.OnConfirm();
            buyer.Run(random.NextSingle() * 8);
        }

        Disturb(buyer);
        while (buyer.Top is nameof(DepositInfoUI) or nameof(CreditCardUI) or nameof(PayWebViewCanvas))
        {
            buyer.PressBack();
        }
    }

    private void Disturb(Buyer buyer)
    {
        if (Chance(0.1))
        {
            olderSaves = buyer.Snapshot();
        }
        else if (Chance(0.1) && olderSaves is not null)
        {
            olderSaves();
            Syncs++;
        }

        if (Chance(0.12))
        {
            buyer.Restart();
            Restarts++;
        }
    }

    /// <summary>The network heals and the provider makes up its mind; the game must find out by itself.</summary>
    private void Settle(RunningServer server, Func<HttpCall, HttpReply> centre, Buyer buyer)
    {
        (buyer.Wire, buyer.Delay) = (centre, static _ => 0);
        foreach (string token in SandboxBook.Pending(server.Folder))
        {
            buyer.Decide($"{server.Address}/sandbox/pay?token={token}", OneOf(["pay", "decline"]));
        }

        buyer.Run(120);
        buyer.CheckAgainstBook();
        if (WaittingUI.Instance.HasOpenedUI)
        {
            throw new InvalidOperationException("A waiting indicator has stayed.");
        }

        PayByCard(server, buyer);

        // What nobody has paid lapses, and the game hears of it.
        clock.Shift += TimeSpan.FromHours(2);
        buyer.Host.SetFocus(true);
        buyer.Run(30);
    }
}
