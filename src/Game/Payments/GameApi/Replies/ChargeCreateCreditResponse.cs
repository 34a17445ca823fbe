namespace Corvella.Payments;

/// <summary>A new order that is paid by card. The game doesn't use this class.</summary>
public class ChargeCreateCreditResponse : Response
{
    public Data? data;

    /// <summary>The order, and the next step of its payment.</summary>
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

        public string ChannelName
        {
            get
            {
                if (string.IsNullOrEmpty(_channel))
                {
                    _channel = Channels.OfOrder(order_id);
                }

                return _channel;
            }
        }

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
