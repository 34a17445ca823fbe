namespace Corvella.Payments;

/// <summary>
/// A new order and its payment page. The page isn't shown while the server considers the player a risk.
/// </summary>
public sealed class ChargeCreateResponse : Response
{
    public Data? data;

    /// <summary>The order, and the next step of its payment.</summary>
    public sealed class Data
    {
        public string? step;
        public int charge_id;
        public string? order_id;
        public string? url;
        public int? risk_charge_end_time;
        public PageMonitor? monitor;

        public bool IsRiskStep => step == "risk_control";

        public bool IsInRisk => IsRiskStep && ServerTimeTool.ServerTimeSpanSecondsInt32 < risk_charge_end_time;
    }
}
