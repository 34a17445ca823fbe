using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http.Features;

namespace Corvella.Server;

/// <summary>Lets in only what one of our games has signed, and not long ago.</summary>
internal sealed partial class Signatures(ServerSettings settings, TimeProvider clock)
{
    public static readonly TimeSpan Leeway = TimeSpan.FromSeconds(900);

    private const string Mark = "&sig=";

    private static readonly Calendar[] Calendars =
    [
        new GregorianCalendar(),
        new ThaiBuddhistCalendar(),
        new PersianCalendar(),
        new UmAlQuraCalendar(),
    ];

    private readonly string appName = settings["appName"] ?? "corvella";

    public string PublicKey { get; } = settings.Key("publicKey");

    public string PrivateKey { get; } = settings.Key("privateKey");

    /// <summary>All that can be told without the body, over which the signature goes too.</summary>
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

    /// <summary>As it was sent: the signature is over the escaped text.</summary>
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

    [GeneratedRegex("[0-9]{1,4}")]
    private static partial Regex Number();

    /// <summary>Day, month and year in the order of their size, and of the year its end.</summary>
    private static IEnumerable<int> DateOf(DateTime day, Calendar calendar) =>
        ((int[])[calendar.GetDayOfMonth(day), calendar.GetMonth(day), calendar.GetYear(day) % 100]).Order();

    /// <summary>
    /// A game writes the time as its device's language does: the date in any order and by that country's calendar, and the
    /// half of the day, if at all, as a word that we don't know.
    /// </summary>
    private bool IsRecent(string? timestamp)
    {
        int[] numbers = [.. Number().Matches(timestamp ?? "").Select(static part => int.Parse(part.ValueSpan) % 100)];
        if (numbers is not [_, _, _, var hour, var minute, var second])
        {
            return false;
        }

        DateTime now = clock.GetUtcNow().UtcDateTime;
        int[] hours = hour > 12 ? [hour] : [hour % 12, (hour % 12) + 12];
        return ((DateTime[])[now - Leeway, now + Leeway]).Any(day =>
            Calendars.Any(calendar => DateOf(day, calendar).SequenceEqual(numbers[..3].Order()))
            && hours.Any(hour => (day.Date + new TimeSpan(hour, minute, second) - now).Duration() <= Leeway)
        );
    }
}
