namespace Corvella.Payments;

/// <summary>How the payment centre answers a launch: the order that it has made, and what is to be done next.</summary>
public class LaunchData
{
    /// <summary>"webview": show the page. "complete": ask how it has ended.</summary>
    public string? step;
    public string? order_no;
    public string? app_order_id;
    public string? url;
    public int status;
    public PageMonitor? monitor;
}
