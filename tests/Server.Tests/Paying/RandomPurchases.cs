using System.Text;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Payments;

namespace Corvella.Server.Tests;

/// <summary>
/// Buys packs while the network, the server and the game fail at random. In the end, the player must have exactly the
/// paid packs.
/// </summary>
/// <param name="seed">Decides what fails and what the player does.</param>
/// <param name="isForeign">Whether the game buys from a <see cref="ForeignCentre"/>.</param>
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
        // The last one isn't used with a foreign centre, which doesn't say that nothing is being paid.
        """{"status":1,"data":{}}""",
    ];

    /// <summary>Refusals by the centre or by a proxy. The centre hasn't accepted the request.</summary>
    private static readonly (string Text, int Status)[] Refusals =
    [
        ("""{"status":0,"error":{"error_code":7002}}""", 200),
        .. Array.ConvertAll([400, 401, 402, 403, 404, 407, 410], static status => ("<html>", status)),
    ];

    private readonly Random random = new(seed);
    private readonly ShiftedClock clock = new();

    /// <summary>The forms sent since the start of the game. Their replies may still be on the way.</summary>
    private readonly List<string> sent = [];

    /// <summary>The forms for which the game can't know whether the centre has accepted them.</summary>
    private readonly List<string> unclear = [];
    private Action? olderSaves;

    /// <summary>Whether requests reach the centre, but no replies come back.</summary>
    private bool isCutOff;

    /// <summary>Whether the centre refuses all requests.</summary>
    private bool isBusy;

    public int Restarts { get; private set; }

    public int Syncs { get; private set; }

    public int Refused { get; private set; }

    public int Sleeps { get; private set; }

    public int Paid { get; private set; }

    public long Orders { get; private set; }

    public int GoodCards { get; private set; }

    public void Run(int count)
    {
        using RunningServer server = Buyer.NewServer(clock);
        using Buyer buyer = new(server, clock);
        ForeignCentre foreign = new(server, clock);
        Func<HttpCall, HttpReply> centre = isForeign ? foreign.Answer : server.Answer;
        for (int done = 1; done <= count; done++)
        {
            foreign.RefusesByStatus = Chance(0.5);
            buyer.Wire = call => Mangle(centre, call) is { } reply ? reply with { Date = clock.GetUtcNow() } : null;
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
        Paid = SandboxBook.Paid(server.Folder).Count;
        Orders = SandboxBook.Orders(server.Folder);
    }

    /// <summary>Checks that a good card pays, unless an earlier card may have been charged without a reply.</summary>
    private void PayByCard(RunningServer server, Buyer buyer, string pack)
    {
        List<PendingOrder> open = PendingOrders.Instance!.FindAll(new() { id = ChargeId.Of(pack) });
        if (isForeign && open.Exists(MayBeCharged))
        {
            return;
        }

        int paidBefore = SandboxBook.Paid(server.Folder).Count;
        buyer.Choose(pack);
        buyer.PayByCard(TestCards.Good);
        buyer.Run(30);
        if (SandboxBook.Paid(server.Folder).Count != paidBefore + 1)
        {
            throw new InvalidOperationException($"A good card doesn't pay: {PaymentNotice.Shown}");
        }

        GoodCards++;
    }

    /// <summary>Whether a card may have been charged for the order, as far as the game can know.</summary>
    private bool MayBeCharged(PendingOrder order) =>
        order.isByCard
        && (order.order_no is null ? unclear.Exists(form => form.Contains(order.id)) : order.unpaidState is null);

    private bool Chance(double share) => random.NextDouble() < share;

    private T OneOf<T>(T[] all) => all[random.Next(all.Length)];

    private HttpReply? Mangle(Func<HttpCall, HttpReply> centre, HttpCall call)
    {
        string form = Encoding.ASCII.GetString(call.Body ?? []);
        sent.Add(form);
        if (isBusy || Chance(0.08))
        {
            Refused++;
            (string text, int status) = OneOf(Refusals);
            return new HttpReply(text, status);
        }

        HttpReply? reply = Chance(0.1) ? null : centre(call);
        bool hasArrived = reply is not null && !isCutOff && !Chance(0.22);
        if (hasArrived)
        {
            return reply;
        }

        unclear.Add(form);
        return isCutOff || Chance(0.65)
            ? null
            : new HttpReply(OneOf(isForeign ? Garbage[..^1] : Garbage), OneOf([200, 200, 408, 409, 429, 502, 503]));
    }

    /// <summary>
    /// Lets the computer sleep at random: only the real time goes on. Then the network works again, but the centre may
    /// be busy.
    /// </summary>
    private void MaybeSleep(Buyer buyer)
    {
        if (Chance(isCutOff ? 0.5 : 0.08))
        {
            clock.Shift += TimeSpan.FromMinutes(OneOf([20, random.Next(20, 1500), 1500]));
            Sleeps++;
            isCutOff = false;
            isBusy = Chance(0.5);
            buyer.Host.SetFocus(true);
            buyer.Run(3);
            isBusy = false;
        }
    }

    private void Buy(Buyer buyer)
    {
        Services.instance.isPayCenter = Chance(0.5);
        isCutOff = Chance(0.1);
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
        MaybeSleep(buyer);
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
        MaybeSleep(buyer);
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
            unclear.AddRange(sent);
            sent.Clear();
            buyer.Restart();
            Restarts++;
        }
    }

    /// <summary>Repairs the network, ends all pending payments, and checks that the game notices.</summary>
    private void Settle(RunningServer server, Func<HttpCall, HttpReply> centre, Buyer buyer)
    {
        buyer.Wire = centre;
        buyer.Delay = static _ => 0;
        foreach (string token in SandboxBook.Pending(server.Folder))
        {
            buyer.Decide($"{server.Address}/sandbox/pay?token={token}", OneOf(["pay", "decline"]));
        }

        // In a long run, nearly a hundred orders stay open. The game asks about one after the other.
        buyer.Run(300);
        buyer.CheckAgainstBook();
        if (WaittingUI.Instance.HasOpenedUI)
        {
            throw new InvalidOperationException("A waiting indicator has stayed.");
        }

        Array.ForEach(SandboxBook.Products, pack => PayByCard(server, buyer, pack));

        // Unpaid orders expire, and the game asks about them.
        clock.Shift += TimeSpan.FromHours(2);
        buyer.Host.SetFocus(true);
        buyer.Run(30);
    }
}
