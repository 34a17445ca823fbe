using System.Buffers.Text;

namespace Corvella.Payments;

/// <summary>A payment page: its address, the texts that mark its end, and the scripts to run on it.</summary>
/// <param name="deposite_type">One of <see cref="Channels"/>.</param>
/// <param name="url">The page's address.</param>
/// <param name="monitor">The texts by which the page's last address is recognised.</param>
public sealed record PayWebViewParams(string deposite_type, string? url, PageMonitor? monitor)
{
    /// <summary>The game's own id of the order. For an order at the game-payment API, the id from there.</summary>
    public string order_id { get; init; } = "";

    public string? channel { get; set; }

    public string? currency { get; init; }

    public List<JavaScript> javascripts { get; init; } = [];

    /// <summary>Whether the page opens in the system's browser, where the game can't see how the page ends.</summary>
    public bool isElsewhere { get; init; }

    public string Currency => string.IsNullOrEmpty(currency) ? "USD" : currency;

    public string ChannelName() => string.IsNullOrEmpty(channel) ? channel = Channels.OfOrder(order_id) : channel;

    /// <summary>Whether the page ends at this address. Ignores empty texts, which every address contains.</summary>
    public bool IsEnd(string address) =>
        monitor?.sub_string?.Exists(fragment => !string.IsNullOrEmpty(fragment) && address.Contains(fragment)) ?? false;

    /// <summary>Decodes the scripts, and leaves out those that aren't valid Base64.</summary>
    public List<(string Fragment, string Script)> Scripts() =>
        [
            .. javascripts
                .Where(static entry =>
                    entry is { sub_string.Length: > 0, script: not null } && Base64.IsValid(entry.script)
                )
                .Select(static entry => (entry.sub_string!, HelperFuncs.Base64StringToString(entry.script!))),
        ];

    public void PrintSubStrings() =>
        DebugLog.Log(
            "sub_string:" + string.Concat(monitor?.sub_string?.Select(static fragment => fragment + " ") ?? [])
        );
}
