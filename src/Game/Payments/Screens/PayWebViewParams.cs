using System.Buffers.Text;

namespace Corvella.Payments;

/// <summary>
/// A payment page for one of the <see cref="Channels"/>, the texts that mark its end, and its scripts.
/// </summary>
public sealed record PayWebViewParams(string deposite_type, string? url, PageMonitor? monitor)
{
    /// <summary>The game's own id of the order. For an order at the game-payment API, the id from there.</summary>
    public string order_id { get; init; } = "";

    public string? channel { get; set; }

    public string? currency { get; init; }

    public List<JavaScript> javascripts { get; init; } = [];

    /// <summary>Whether the page must open in the system's browser.</summary>
    public bool isElsewhere { get; init; }

    public string Currency => string.IsNullOrEmpty(currency) ? "USD" : currency;

    public string ChannelName()
    {
        if (string.IsNullOrEmpty(channel))
        {
            channel = Channels.OfOrder(order_id);
        }

        return channel;
    }

    /// <summary>Whether the address marks the end of the page.</summary>
    public bool IsEnd(string address)
    {
        return monitor?.sub_string?.Exists(IsInAddress) ?? false;

        // Every address contains the empty text.
        bool IsInAddress(string? fragment) => !string.IsNullOrEmpty(fragment) && address.Contains(fragment);
    }

    /// <summary>Decodes the scripts. Leaves out scripts that aren't valid Base64.</summary>
    public List<(string Fragment, string Script)> Scripts()
    {
        List<(string Fragment, string Script)> scripts = [];
        foreach (JavaScript entry in javascripts)
        {
            if (entry is { sub_string.Length: > 0, script: not null } && Base64.IsValid(entry.script))
            {
                scripts.Add((entry.sub_string, HelperFuncs.Base64StringToString(entry.script)));
            }
        }

        return scripts;
    }

    public void PrintSubStrings()
    {
        IEnumerable<string> fragments = monitor?.sub_string?.Select(static fragment => fragment + " ") ?? [];
        DebugLog.Log("sub_string:" + string.Concat(fragments));
    }
}
