namespace Corvella.Payments;

/// <summary>
/// A new card order, and its next step. The game doesn't use it: cards are paid at the payment centre
/// (<see cref="LaunchCreditCardRequest"/>).
/// </summary>
public class ChargeCreateCreditResponse : Response
{
    public Data? data;

    /// <summary>The order of a card payment, and its next step.</summary>
    public sealed class Data
    {
        public string? step;
        public int charge_id;
        public string? order_id;
        public string? url;
        public string? js;
        public PageMonitor? monitor;
        public List<JavaScript>? javascript;
        public List<FormField>? fields;
        public string? _channel;
        public long user_id;
        public int? id;
        public int? error_handle;
        public int? error_code;
        public int? charge_activity_id;
        public string? error;
        public string? channel;

        public string ChannelName => string.IsNullOrEmpty(_channel) ? _channel = Channels.OfOrder(order_id) : _channel;

        public bool WaitForm => step == "wait_form" && fields is { Count: > 0 };

        public bool Failed => error_code is not null;

        public string Error => error ?? "";

        public int ErrorCode => error_code ?? 0;

        public string ErrorEx =>
            error_code switch
            {
                null => "",
                400 => "Fail",
                _ => Error,
            };
    }
}
