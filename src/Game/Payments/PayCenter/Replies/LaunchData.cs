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

    /// <summary>The player is still to pay on a page, and the centre hasn't said that it calls this anything but "paying".</summary>
    public bool IsPayingFromStart =>
        step is "webview" or "browser"
        && !(
            int.TryParse($"{status}", CultureInfo.InvariantCulture, out int told) && told != (int)QueryOrderState.Paying
        );
}
