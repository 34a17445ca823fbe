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

    /// <summary>The last order begun since the form was opened.</summary>
    private PendingOrder? order;
    private LaunchCreditCardRequest? launch;

    /// <summary>How many fields are right.</summary>
    private int checkCount;

    /// <summary>The bank's page is open in the system's browser.</summary>
    public bool IsBrowserMode { get; private set; }

    /// <summary>Never while a payment is under way: a second press would charge the card a second time.</summary>
    public bool CanConfirm => order is null or { IsTold: true } && checkCount == fields.Length;

    protected override int Height => 1;

    public void Show(Commodity commodity)
    {
        this.commodity = commodity;
        Reset();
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
        DepositChargeData charge = new(Channels.CreditCard, commodity)
        {
            call_back_url = FunctionDefine.Settings.cardCallbackUrl,
        };
        PendingOrder launched = order = new PendingOrder
        {
            id = charge.app_order_id,
            commodity = commodity,
            isAtCentre = true,
        };
        LaunchCreditCardRequest request = launch = Request(charge, launched);
        PendingOrders.Instance!.Launch(
            launched,
            () => order == launched && request.Post(),
            () => Fail(launched, PaymentNotice.NotBegun)
        );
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
        if (order is { WasConfirmedAtCentre: true })
        {
            CloseUI();
        }
        else if (order is { IsGranted: true })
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
        (launch, order, IsBrowserMode) = (null, null, false);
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

    private LaunchCreditCardRequest Request(DepositChargeData charge, PendingOrder launched)
    {
        LaunchCreditCardRequest request = new(text =>
            OnLaunched(launched, PayCenterResponse.ToObject<LaunchCreditCardResponse>(text))
        )
        {
            waitName = WaitName,
            OnUnanswered = () => Fail(launched, PaymentNotice.NotConfirmed),
        };
        string[] date = if_carddate.Value.Split('/');
        request.AddCharge(charge);
        request.AddParam("country", "US");
        request.AddParam("card_number", if_cardnumber.ToCardNumber);
        request.AddParam("cvc", if_cardcvc.Value);
        request.AddParam("year", date[1].Length == 2 ? "20" + date[1] : date[1]);
        request.AddParam("month", date[0]);
        request.AddParam("first_name", if_firstname.Value.Trim());
        request.AddParam("last_name", if_lastname.Value.Trim());
        request.AddParam("email", if_email.Value);
        request.AddParam("white_list", "");
        return request;
    }

    private void OnLaunched(PendingOrder launched, LaunchCreditCardResponse reply)
    {
        PendingOrders.Instance!.SetNumber(launched, reply.data?.order_no);
        if (reply is { IsFailed: false, data: { } data })
        {
            DebugLog.Purple($"OnConfirm_PayC.order_no => {data.order_no}");
            TakeStep(launched, data);
            return;
        }

        DebugLog.Orange($"OnConfirm_PayC: status={reply.Status} {reply.ErrorString()}");
        if (string.IsNullOrEmpty(launched.order_no))
        {
            // Only the centre's own refusal has a code; after anything else the card may have been charged.
            DebugLog.Log("ConfirmCommit_PayC order_no = null");
            Fail(launched, reply.error is { error_code: not 0 } ? PaymentNotice.NotBegun : PaymentNotice.NotConfirmed);
        }
        else
        {
            ConfirmCommit(launched);
        }
    }

    private void TakeStep(PendingOrder launched, LaunchCreditCardResponse.Data data)
    {
        switch (data.step)
        {
            case "complete":
                ConfirmCommit(launched);
                break;
            case "webview" or "browser" when order == launched:
                IsBrowserMode = data.step == "browser";
                PayWebViewCanvas.Instance.Show(
                    launched,
                    new PayWebViewParams(Channels.CreditCard, data.url, data.monitor)
                    {
                        order_id = launched.id,
                        javascripts = data.HelperToJavaScript(),
                    },
                    IsBrowserMode
                );
                break;
            case "wait_form":
                Fail(launched, PaymentNotice.NotBegun);
                FunctionDefine.Instance?.OnChargeFailed(launched.commodity);
                break;
            default:
                Fail(launched, PaymentNotice.NotBegun);
                break;
        }
    }

    private void Fail(PendingOrder launched, string line)
    {
        if (order == launched && !launched.IsGranted)
        {
            launched.Fail(line);
        }
    }
}
