using System.Globalization;
using System.Text.Json;

namespace Corvella.Payments;

/// <summary>A new order at the payment centre, and the next step of its payment.</summary>
public class LaunchData
{
    /// <summary>
    /// "webview" means to show the page, "complete" to ask for the order's state. Cards have more steps.
    /// </summary>
    public string? step;
    public string? order_no;
    public string? app_order_id;
    public string? url;

    /// <summary>The number of a <see cref="QueryOrderState"/>. For Cash App, it can be any value.</summary>
    public JsonElement? status;
    public PageMonitor? monitor;

    /// <summary>The order's state until the player has paid. Null if the player has nothing left to do.</summary>
    public QueryOrderState? UnpaidState
    {
        get
        {
            bool mustPlayerAct = step is "webview" or "browser" or "wait_form";
            if (!mustPlayerAct)
            {
                return null;
            }

            bool isNumber = int.TryParse($"{status}", CultureInfo.InvariantCulture, out int number);
            bool isPaying = !isNumber || number == (int)QueryOrderState.Paying;
            return isPaying ? QueryOrderState.Paying : QueryOrderState.Creat;
        }
    }
}
