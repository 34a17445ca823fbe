using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Extensions.Primitives;

namespace Corvella.Server;

/// <summary>The parameters of a payment request, after its signature and its time were checked.</summary>
public sealed class SignedFields
{
    private const int LongestDelay = 900;

    private readonly SortedDictionary<string, string> fields = new(StringComparer.Ordinal);

    private SignedFields() { }

    /// <summary>Returns a parameter; throws if it is missing.</summary>
    public string this[string name] =>
        fields.GetValueOrDefault(name) is { Length: > 0 and <= 200 } value
            ? value
            : throw new PaymentRefusal($"{name} is missing or too long.");

    /// <param name="request">The request, with a query or a form.</param>
    /// <param name="sign">Calculates the signature from the fields, which are sorted by name.</param>
    /// <param name="clock">The server's clock.</param>
    public static async Task<SignedFields> Read(
        HttpRequest request,
        Func<IEnumerable<KeyValuePair<string, string>>, byte[]> sign,
        TimeProvider clock
    )
    {
        SignedFields read = new();
        foreach ((string name, StringValues values) in await ParametersOf(request))
        {
            read.fields[name] = values is [string only] ? only : throw new PaymentRefusal("A parameter comes twice.");
        }

        read.fields.Remove("signature", out string? given);
        byte[] right = Encoding.UTF8.GetBytes(Convert.ToHexStringLower(sign(read.fields)));
        if (!CryptographicOperations.FixedTimeEquals(right, Encoding.UTF8.GetBytes(given ?? "")))
        {
            throw new PaymentRefusal("The signature is wrong.", StatusCodes.Status401Unauthorized);
        }

        bool isInTime =
            int.TryParse(read["timestamp"], CultureInfo.InvariantCulture, out int sent)
            && Math.Abs(clock.GetUtcNow().ToUnixTimeSeconds() - sent) <= LongestDelay;
        return isInTime
            ? read
            : throw new PaymentRefusal("The device's clock is wrong.", StatusCodes.Status408RequestTimeout);
    }

    private static async Task<IEnumerable<KeyValuePair<string, StringValues>>> ParametersOf(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : request.Query;
        }
        catch (Exception problem) when (problem is not BadHttpRequestException)
        {
            throw new PaymentRefusal("The form can't be read.");
        }
    }
}
