using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Payments;

/// <summary>
/// Sees to it that whoever has paid gets the pack. An order is on the disk before it can be paid, and is asked about (by
/// the screens, at every start, on every return to the game, and at growing intervals) until a server says that it has
/// ended. It leaves the list in the step that grants it, and the saves of one step reach the disk together.
/// </summary>
public sealed class PendingOrders : InstanceComponentBase<PendingOrders>
{
    private const float ShortestPause = 10;
    private const float LongestPause = 600;

    /// <summary>A launch that hasn't reached the server by then never will.</summary>
    private static readonly TimeSpan LongestWay = TimeSpan.FromDays(1);

    private readonly StoredList<PendingOrder> orders = new("pendingOrders.json");

    /// <summary>They take turns, since a client drops a request while another of its kind is under way.</summary>
    private readonly List<OrderEnquiry> waiting = [];
    private OrderEnquiry? asked;
    private PaymentRequest? request;
    private float pause = ShortestPause;
    private float untilRound;

    /// <summary>
    /// By the computer's clock, or the server's if that is ahead: no order turns old when a clock that was wrong is set right.
    /// </summary>
    private static DateTime Now =>
        new(
            Math.Max(Host.Current.Clock.UtcNow.Ticks, ServerTimeTool.ServerTimeToLocalDateTime.Ticks),
            DateTimeKind.Utc
        );

    /// <summary>The orders by which this player may have paid for a pack, except those that have ended; the latest is last.</summary>
    public List<PendingOrder> FindAll(ChargeMallResponse.Commodity pack) =>
        orders.Items.FindAll(order => order.commodity.id == pack.id && !IsOfAnotherAccount(order));

    /// <summary>Notes an order, and goes on with it once the note would outlast a crash. False while the disk refuses.</summary>
    public bool Begin(PendingOrder order, Action proceed)
    {
        if (Host.Current.Data.Trouble is not null)
        {
            order.Fail(PaymentNotice.CannotSave);
            return false;
        }

        (order.begunUtc, order.account) = (Now, VxPlayerSettings.instance.AccountDigest);
        if (!orders.Items.Contains(order))
        {
            orders.Items.Add(order);
        }

        orders.Save();
        untilRound = pause = ShortestPause;
        Host.Current.Data.WhenSaved(proceed);
        return true;
    }

    /// <summary>
    /// The same for an order that a request may settle at once. If that isn't sent after all, and none was before, the order
    /// is forgotten.
    /// </summary>
    public bool Launch(PendingOrder order, Func<bool> send, Action notSent)
    {
        bool isFirst = !orders.Items.Contains(order);
        return Begin(
            order,
            () =>
            {
                if (!send())
                {
                    if (isFirst)
                    {
                        Forget(order);
                    }

                    notSent();
                }
            }
        );
    }

    /// <summary>What the centre has answered to the launch. A reply that names no number takes none away.</summary>
    public void NoteLaunch(PendingOrder order, LaunchData? launched)
    {
        order.order_no = string.IsNullOrEmpty(launched?.order_no) ? order.order_no : launched.order_no;
        order.unpaidState = launched is null ? order.unpaidState : launched.UnpaidState;
        order.begunUtc = launched is null ? order.begunUtc : Now;
        orders.Save();
    }

    /// <inheritdoc cref="PendingOrder.unpaidState"/>
    public void NoteUnpaidState(PendingOrder order, QueryOrderState? state)
    {
        if (order.unpaidState != state)
        {
            order.unpaidState = state;
            orders.Save();
        }
    }

    /// <summary>For a screen whose player waits: questions in the background make way for it.</summary>
    public void Ask(OrderEnquiry enquiry)
    {
        PutFirst(enquiry);
        untilRound = pause = ShortestPause;
        if (asked is { IsAwaited: false })
        {
            request?.Abort();
        }
    }

    /// <summary>It has ended, or was never taken.</summary>
    public void Forget(PendingOrder order)
    {
        if (orders.Items.Remove(order))
        {
            orders.Save();
        }
    }

    protected override void OnPause(bool paused) => OnFocus(!paused);

    /// <summary>The player may be back from paying elsewhere.</summary>
    protected override void OnFocus(bool focused) => untilRound = focused ? 0 : untilRound;

    protected override void Update()
    {
        if (asked is not null || FunctionDefine.Instance is not { IsHeard: true })
        {
            return;
        }

        if (waiting.Count > 0)
        {
            asked = waiting[0];
            waiting.RemoveAt(0);
            request = asked.Send(OnAnswer);
        }
        else if (orders.Items.Count > 0 && (untilRound -= Host.Current.Clock.UnscaledDelta) <= 0)
        {
            AskAboutAll();
        }
    }

    /// <summary>Behind those whose players wait already.</summary>
    private void PutFirst(OrderEnquiry enquiry) =>
        waiting.Insert(waiting.Count(static other => other.IsAwaited), enquiry);

    private void AskAboutAll()
    {
        foreach (PendingOrder order in orders.Items.Where(IsToAskAbout))
        {
            waiting.Add(new OrderEnquiry(order, order.isAtCentre));
        }

        untilRound = pause;
        pause = Math.Min(2 * pause, LongestPause);
    }

    private void OnAnswer(OrderEnquiry.Answer answer)
    {
        OrderEnquiry enquiry = asked!;
        PendingOrder order = enquiry.Order;
        bool wasOpen = orders.Items.Contains(order);
        asked = null;
        if (IsOfAnotherAccount(order))
        {
            // Somebody else has signed in since it was asked about.
            return;
        }

        if (answer.IsUnknown && enquiry.Other is { } other)
        {
            PutFirst(other);
            return;
        }

        bool isTooLate = order.HasLapsed || (answer.IsDenied && order.order_no is null && order.Age > LongestWay);
        if (answer.IsFinal || (isTooLate && (answer.IsUnknown || answer.State is not null)))
        {
            Forget(order);
        }

        if (answer.IsUnpaid && enquiry.ChargesAnew?.Invoke() == true)
        {
            return;
        }

        if (answer.State == QueryOrderState.PaySuccess)
        {
            Grant(order, enquiry.AtCentre);
        }
        else if (enquiry.IsAwaited && !order.IsGranted)
        {
            order.Fail(PaymentNotice.LineFor(answer.State));
            if (answer.HasReply)
            {
                FunctionDefine.Instance?.OnChargeFailed(order.commodity);
            }
        }
        else if (answer.HasFailed && wasOpen)
        {
            // The player was promised a pack "as soon as it is confirmed", and would wait for ever.
            order.Fail(
                answer.State == QueryOrderState.PayFailed
                    ? PaymentNotice.DeclinedLater(order.commodity.amount)
                    : PaymentNotice.Returned
            );
            FunctionDefine.Instance?.OnChargeFailed(order.commodity);
        }
    }

    /// <summary>
    /// An open page will ask for itself, and isn't taken from under the player's hands. What another account has paid
    /// for waits until that is signed in again.
    /// </summary>
    private static bool IsToAskAbout(PendingOrder order) =>
        !PayWebViewCanvas.IsWatching(order) && !IsOfAnotherAccount(order);

    private static bool IsOfAnotherAccount(PendingOrder order) =>
        order.account is { } payer && payer != VxPlayerSettings.instance.AccountDigest;

    private static void Grant(PendingOrder order, bool atCentre)
    {
        if (!order.IsGranted)
        {
            (order.IsGranted, order.IsTold, order.WasConfirmedAtCentre) = (true, true, atCentre);
            FunctionDefine.Instance?.OnChargeSucc(order.commodity with { receipt = order.id });
            PaymentNotice.ShowSuccess();
        }
    }
}
