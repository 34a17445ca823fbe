using System.Globalization;
using System.Text.Json;

namespace Corvella.Payments;

/// <summary>How the payment centre answers a launch: the order that it has made, and what is to be done next.</summary>
public class LaunchData
{
    /// <summary>"webview": show the page. "complete": ask how it has ended.</summary>
    public string? step;
    public string? order_no;
    public string? app_order_id;
    public string? url;

    /// <summary>A <see cref="QueryOrderState"/>; for Cash App it isn't laid down, and may be anything.</summary>
    public JsonElement? status;
    public PageMonitor? monitor;

    /// <summary>What the centre calls the order until the player has paid on its page: "paying", unless it says otherwise.</summary>
    public QueryOrderState? UnpaidState =>
        step is not ("webview" or "browser") ? null
        : int.TryParse($"{status}", CultureInfo.InvariantCulture, out int told) && told != (int)QueryOrderState.Paying
            ? QueryOrderState.Creat
        : QueryOrderState.Paying;
}
