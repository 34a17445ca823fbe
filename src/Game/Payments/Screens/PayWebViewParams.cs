using System.Buffers.Text;

namespace Corvella.Payments;

/// <summary>One payment page: where it is, how its end is known, and what is added to it.</summary>
/// <param name="deposite_type">One of <see cref="Channels"/>.</param>
/// <param name="url">As the server gave it.</param>
/// <param name="monitor">The fragments of the addresses that end it.</param>
public sealed record PayWebViewParams(string deposite_type, string? url, PageMonitor? monitor)
{
    /// <summary>Our own id of the order, or the one that the game-payment API gave.</summary>
    public string order_id { get; init; } = "";

    public string? channel { get; set; }

    public string? currency { get; init; }

    public List<JavaScript> javascripts { get; init; } = [];

    /// <summary>It wants the system's browser, which tells nothing of its end.</summary>
    public bool isElsewhere { get; init; }

    public string Currency => string.IsNullOrEmpty(currency) ? "USD" : currency;

    public string ChannelName() => string.IsNullOrEmpty(channel) ? channel = Channels.OfOrder(order_id) : channel;

    /// <summary>An empty fragment would be part of every address.</summary>
    public bool IsEnd(string address) =>
        monitor?.sub_string?.Exists(fragment => !string.IsNullOrEmpty(fragment) && address.Contains(fragment)) ?? false;

    /// <summary>The scripts as text; one that isn't Base64 is left out.</summary>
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
