using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http.Features;

namespace Corvella.Server;

/// <summary>Refuses requests that aren't signed by our game, or whose time is wrong.</summary>
internal sealed partial class Signatures(ServerSettings settings, TimeProvider clock)
{
    /// <summary>How far the time of a request may differ from the server's clock.</summary>
    public static readonly TimeSpan Leeway = TimeSpan.FromSeconds(900);

    private const string Separator = "&sig=";

    /// <summary>The order of day, month and year depends on the language of the player's device.</summary>
    private static readonly string[] TimeFormats =
    [
        "M d yyyy H m s",
        "d M yyyy H m s",
        "yyyy M d H m s",
        "d M yy H m s",
    ];

    private readonly string appName = settings["appName"] ?? "corvella";

    public string PublicKey { get; } = settings.Key("publicKey");

    public string PrivateKey { get; } = settings.Key("privateKey");

    /// <summary>Checks a request before its body is read. The signature also depends on the body.</summary>
    public void CheckHead(HttpRequest request)
    {
        RefuseUnless(AddressOf(request).Contains(Separator), "The request isn't signed.");
        RefuseUnless(request.Query["ap"] == PublicKey, "The public key isn't this server's.");
        RefuseUnless(request.Query["app"] == appName, "This server is another game's.");
        RefuseUnless(
            IsRecent(request.Query["timestamp"]),
            $"The time is more than {Leeway.TotalSeconds} s off: is the computer's clock right?"
        );
    }

    /// <summary>Checks the whole request.</summary>
    public void Check(HttpRequest request, byte[] body)
    {
        CheckHead(request);
        string address = AddressOf(request);
        int end = address.LastIndexOf(Separator, StringComparison.Ordinal);
        string signature = Uri.UnescapeDataString(address[(end + Separator.Length)..]);
        string expected = Sign(address[..end], body);
        bool isRight = CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected),
            Encoding.UTF8.GetBytes(signature)
        );
        RefuseUnless(isRight, "The signature is wrong.");
    }

    /// <summary>Returns the address as it was sent, since the game signs the escaped text.</summary>
    private static string AddressOf(HttpRequest request) =>
        request.HttpContext.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;

    private static void RefuseUnless(bool isValid, string reason)
    {
        if (!isValid)
        {
            throw new Refusal(reason, StatusCodes.Status403Forbidden);
        }
    }

    private string Sign(string address, byte[] body)
    {
        using IncrementalHash digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        digest.AppendData(Encoding.UTF8.GetBytes(address));
        digest.AppendData(body);
        digest.AppendData(Encoding.UTF8.GetBytes(PrivateKey));
        return Convert.ToBase64String(digest.GetHashAndReset());
    }

    [GeneratedRegex("[^0-9]+")]
    private static partial Regex NonDigits();

    private bool IsRecent(string? timestamp)
    {
        string numbers = NonDigits().Replace(timestamp ?? "", " ").Trim();
        DateTime now = clock.GetUtcNow().UtcDateTime;
        foreach (string format in TimeFormats)
        {
            if (DateTime.TryParseExact(numbers, format, null, DateTimeStyles.None, out DateTime time))
            {
                // Without "a.m." or "p.m.", which can be in any language, a time can be 12 hours early or late.
                TimeSpan absoluteDifference = (now - time).Duration();
                TimeSpan differenceFrom12Hours = (absoluteDifference - TimeSpan.FromHours(12)).Duration();
                if (absoluteDifference <= Leeway || differenceFrom12Hours <= Leeway)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
