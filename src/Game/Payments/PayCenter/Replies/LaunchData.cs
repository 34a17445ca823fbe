using System.Globalization;
using System.Text.Json;

namespace Corvella.Payments;

/// <summary>The payment centre's reply to a launch: the new order, and the next step.</summary>
public class LaunchData
{
    /// <summary>"webview": show the page. "complete": ask for the order's state. Cards have more steps.</summary>
    public string? step;
    public string? order_no;
    public string? app_order_id;
    public string? url;

    /// <summary>A <see cref="QueryOrderState"/>; for Cash App, any value.</summary>
    public JsonElement? status;
    public PageMonitor? monitor;

    /// <summary>
    /// The order's state until the player has paid: "paying", or "created" if the reply's status is any other number.
    /// Null if the player has nothing left to do.
    /// </summary>
    public QueryOrderState? UnpaidState =>
        step is not ("webview" or "browser" or "wait_form") ? null
        : int.TryParse($"{status}", CultureInfo.InvariantCulture, out int told) && told != (int)QueryOrderState.Paying
            ? QueryOrderState.Creat
        : QueryOrderState.Paying;
}
