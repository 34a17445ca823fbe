using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http.Features;

namespace Corvella.Server;

/// <summary>Refuses requests that aren't signed by one of our games, or are older than <see cref="Leeway"/>.</summary>
internal sealed partial class Signatures(ServerSettings settings, TimeProvider clock)
{
    public static readonly TimeSpan Leeway = TimeSpan.FromSeconds(900);

    private const string Mark = "&sig=";

    private static readonly string[] Times = ["M d yyyy H m s", "d M yyyy H m s", "yyyy M d H m s", "d M yy H m s"];

    private readonly string appName = settings["appName"] ?? "corvella";

    public string PublicKey { get; } = settings.Key("publicKey");

    public string PrivateKey { get; } = settings.Key("privateKey");

    /// <summary>Checks everything but the signature itself, which depends on the body too.</summary>
    public void CheckHead(HttpRequest request)
    {
        Demand(TargetOf(request).Contains(Mark), "The request isn't signed.");
        Demand(request.Query["ap"] == PublicKey, "The public key isn't this server's.");
        Demand(request.Query["app"] == appName, "This server is another game's.");
        Demand(
            IsRecent(request.Query["timestamp"]),
            $"The time is more than {Leeway.TotalSeconds} s off: is the computer's clock right?"
        );
    }

    public void Check(HttpRequest request, byte[] body)
    {
        CheckHead(request);
        string target = TargetOf(request);
        int mark = target.LastIndexOf(Mark, StringComparison.Ordinal);
        Demand(
            IsSignature(Uri.UnescapeDataString(target[(mark + Mark.Length)..]), target[..mark], body),
            "The signature is wrong."
        );
    }

    /// <summary>Returns the address as it was sent: the signature is calculated from the escaped text.</summary>
    private static string TargetOf(HttpRequest request) =>
        request.HttpContext.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;

    private static void Demand(bool isSo, string otherwise)
    {
        if (!isSo)
        {
            throw new Refusal(otherwise, StatusCodes.Status403Forbidden);
        }
    }

    private bool IsSignature(string signature, string target, byte[] body)
    {
        using IncrementalHash digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        digest.AppendData(Encoding.UTF8.GetBytes(target));
        digest.AppendData(body);
        digest.AppendData(Encoding.UTF8.GetBytes(PrivateKey));
        string right = Convert.ToBase64String(digest.GetHashAndReset());
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(right),
            Encoding.UTF8.GetBytes(signature)
        );
    }

    [GeneratedRegex("[^0-9]+")]
    private static partial Regex Between();

    /// <summary>
    /// Whether the time is at most <see cref="Leeway"/> off. A game writes the time in the format of its device's
    /// language: the order of day, month and year varies, and the word for "a.m." or "p.m." may be any.
    /// </summary>
    private bool IsRecent(string? timestamp)
    {
        string numbers = Between().Replace(timestamp ?? "", " ").Trim();
        return Times.Any(form =>
            DateTime.TryParseExact(numbers, form, null, DateTimeStyles.None, out DateTime time)
            && (clock.GetUtcNow().UtcDateTime - time).Duration() is var off
            && (off <= Leeway || (off - TimeSpan.FromHours(12)).Duration() <= Leeway)
        );
    }
}
