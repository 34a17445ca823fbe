using Corvella.Engine;
using static Corvella.Payments.ChargeMallResponse;

namespace Corvella.Payments;

/// <summary>
/// The card form. What is typed here goes to the payment centre and nowhere else, and is forgotten when the form closes.
/// </summary>
public sealed partial class CreditCardUI : PaymentDialog<CreditCardUI>
{
    private const string WaitName = nameof(CreditCardUI);

    private Commodity commodity = new();

    /// <summary>The order that pays for this pack; it may be older than the form.</summary>
    private PendingOrder? order;

    /// <summary>All by which it may have been paid for before. While one is asked about, another may turn out to be paid.</summary>
    private List<PendingOrder> earlier = [];
    private LaunchCreditCardRequest? launch;

    /// <summary>How many fields are right.</summary>
    private int checkCount;

    /// <summary>The bank's page is open in the system's browser.</summary>
    public bool IsBrowserMode { get; private set; }

    /// <summary>Not while the player waits for an earlier press, nor in the moment before a paid form closes.</summary>
    public bool CanConfirm => Granted is null && order is null or { IsTold: true } && checkCount == fields.Length;

    protected override int Height => 1;

    private PendingOrder? Granted => order is { IsGranted: true } ? order : earlier.Find(static open => open.IsGranted);

    public void Show(Commodity commodity)
    {
        this.commodity = commodity;
        Reset();

        // Should the pack be paid for already, the form closes when that is heard.
        earlier = PendingOrders.Instance?.FindAll(commodity) ?? [];
        order = earlier.LastOrDefault();
        order?.IsTold = true;
        Open();
        if_cardnumber.inputField.Focus();
    }

    /// <summary>Goes back to the deposit dialog.</summary>
    public void ClosePanel()
    {
        CloseUI();
        DepositInfoUI.Instance.Show(commodity);
    }

    public void CloseUI() => Close();

    public override void OnCloseBtn() => ClosePanel();

    public void OnRefreshUI()
    {
        Array.ForEach(fields, static input => input.Value = "");
        ShowBubble(false);
    }

    public void OnConfirm()
    {
        if (!CanConfirm)
        {
            return;
        }

        PaymentNotice.Clear();
        Host.Current.Pointers.SetFocus(null);
        earlier = PendingOrders.Instance!.FindAll(commodity);
        Charge(launch = Request(), new Queue<PendingOrder>(earlier));
    }

    protected override void OnClosed() => Reset();

    protected override void OnPause(bool paused) => OnFocus(!paused);

    protected override void OnFocus(bool focused)
    {
        if (focused && IsBrowserMode)
        {
            // Back from the bank, which is as good as a press on "Continue".
            IsBrowserMode = false;
            PayWebViewCanvas.Instance.OnCommit();
        }
    }

    protected override void Update()
    {
        if (Granted is { WasConfirmedAtCentre: true })
        {
            CloseUI();
        }
        else if (Granted is not null)
        {
            // The form stays, but not ready to charge the card again.
            Reset();
        }

        ShowState();
    }

    private static void ConfirmCommit(PendingOrder launched) =>
        PendingOrders.Instance?.Ask(new OrderEnquiry(launched, AtCentre: true, WaitName));

    /// <summary>1 for a field that is right. An empty one isn't, but has made no mistake either.</summary>
    private static int Count(NoticeInputField input, Func<string, string?> check)
    {
        input.noticePanel.Clear();
        return input.Value.Length > 0 && input.Check(check, showR: true) ? 1 : 0;
    }

    private void Reset()
    {
        launch?.Forget();
        (launch, order, earlier, IsBrowserMode) = (null, null, [], false);
        OnRefreshUI();
    }

    private void CheckFields() =>
        checkCount =
            Count(if_cardnumber, FieldChecks.CheckCardNumber)
            + Count(if_carddate, static text => FieldChecks.CheckDate(text, Host.Current.Clock.Now.Year))
            + Count(if_cardcvc, FieldChecks.CheckCVC)
            + Count(if_firstname, FieldChecks.CheckFirstName)
            + Count(if_lastname, FieldChecks.CheckLastName)
            + Count(if_email, FieldChecks.CheckEmail);

    /// <summary>
    /// Charges the card unless the pack is paid for already. An order that may still be charged is launched again under its
    /// own id, which makes it the same charge. False when the player has left the form.
    /// </summary>
    /// <param name="request">Launches the order.</param>
    /// <param name="doubtful">Orders to ask about first: an answer was lost, or a page was left.</param>
    private bool Charge(LaunchCreditCardRequest request, Queue<PendingOrder> doubtful)
    {
        if (launch != request)
        {
            return false;
        }

        PendingOrders orders = PendingOrders.Instance!;
        if (doubtful.TryDequeue(out PendingOrder? open))
        {
            (order = open).IsTold = false;
            orders.Ask(
                new OrderEnquiry(open, open.isAtCentre, WaitName) { ChargesAnew = () => Charge(request, doubtful) }
            );
            return true;
        }

        PendingOrder? uncertain = orders
            .FindAll(commodity)
            .Find(static earlier => earlier.isByCard && (earlier.order_no is null || earlier.unpaidState is null));
        request.HasLostAnswer = uncertain is not null;
        PendingOrder launched = order =
            uncertain
            ?? new PendingOrder
            {
                id = HelperFuncs.GenerateOrderId(HelperFuncs.GetUserId()),
                commodity = commodity,
                isAtCentre = true,
                isByCard = true,
            };
        request.AddCharge(
            new DepositChargeData(Channels.CreditCard, commodity)
            {
                app_order_id = launched.id,
                call_back_url = FunctionDefine.Settings.cardCallbackUrl,
            }
        );
        request.OnResult = text =>
            OnLaunched(request, launched, PayCenterResponse.ToObject<LaunchCreditCardResponse>(text));
        request.OnUnanswered = () => Fail(request, launched, PaymentNotice.NotConfirmed);
        orders.Launch(
            launched,
            () => launch == request && request.Post(),
            () => Fail(request, launched, PaymentNotice.NotBegun)
        );
        return true;
    }

    /// <summary>With the card as it is typed now; what it is charged for is added when it is sent.</summary>
    private LaunchCreditCardRequest Request()
    {
        LaunchCreditCardRequest request = new(onResult: null) { waitName = WaitName };
        string[] date = if_carddate.Value.Split('/');
        request.AddParam("country", "US");
        request.AddParam("card_number", if_cardnumber.ToCardNumber);
        request.AddParam("cvc", if_cardcvc.Value);
        request.AddParam("year", date[1].Length == 2 ? "20" + date[1] : date[1]);
        request.AddParam("month", date[0]);
        request.AddParam("first_name", if_firstname.Value);
        request.AddParam("last_name", if_lastname.Value);
        request.AddParam("email", if_email.Value);
        request.AddParam("white_list", "");
        return request;
    }

    private void OnLaunched(LaunchCreditCardRequest request, PendingOrder launched, LaunchCreditCardResponse reply)
    {
        PendingOrders.Instance!.NoteLaunch(launched, reply.data);
        if (reply is { IsFailed: false, data: { } data })
        {
            DebugLog.Purple($"OnConfirm_PayC.order_no => {data.order_no}");
            TakeStep(request, launched, data);
            return;
        }

        DebugLog.Orange($"OnConfirm_PayC: status={reply.Status} {reply.ErrorString()}");
        if (launched.order_no is null)
        {
            DebugLog.Log("ConfirmCommit_PayC order_no = null");

            // After anything else the card may have been charged.
            bool isRefused = request.IsRefused(reply) && !request.HasLostAnswer;
            if (isRefused)
            {
                // The centre may take an id only once.
                PendingOrders.Instance.Forget(launched);
            }

            Fail(request, launched, isRefused ? PaymentNotice.NotBegun : PaymentNotice.NotConfirmed);
        }
        else
        {
            ConfirmCommit(launched);
        }
    }

    private void TakeStep(LaunchCreditCardRequest request, PendingOrder launched, LaunchCreditCardResponse.Data data)
    {
        switch (data.step)
        {
            case "complete":
                ConfirmCommit(launched);
                break;
            case "webview" or "browser" when IsAwaited(request, launched):
                IsBrowserMode = data.step == "browser";
                PayWebViewCanvas.Instance.Show(
                    launched,
                    new PayWebViewParams(Channels.CreditCard, data.url, data.monitor)
                    {
                        order_id = launched.id,
                        javascripts = data.HelperToJavaScript(),
                        isElsewhere = IsBrowserMode,
                    }
                );
                break;
            case "wait_form":
                Fail(request, launched, PaymentNotice.NotBegun);
                FunctionDefine.Instance?.OnChargeFailed(launched.commodity);
                break;
            default:
                Fail(request, launched, PaymentNotice.NotBegun);
                break;
        }
    }

    /// <summary>Not what comes late of an earlier press: that order may just be asked about, to be paid otherwise.</summary>
    private bool IsAwaited(LaunchCreditCardRequest request, PendingOrder launched) =>
        launch == request && order == launched && !launched.IsTold;

    private void Fail(LaunchCreditCardRequest request, PendingOrder launched, string line)
    {
        if (IsAwaited(request, launched))
        {
            launched.Fail(line);
        }
    }
}
