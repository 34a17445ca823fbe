using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Extensions.Primitives;

namespace Corvella.Server;

/// <summary>The parameters of a payment request whose signature and time are right.</summary>
public sealed class SignedFields
{
    private const int MaxValueLength = 200;

    private const int MaxSecondsFromClock = 900;

    private readonly SortedDictionary<string, string> fields = new(StringComparer.Ordinal);

    private SignedFields() { }

    /// <summary>Returns a parameter; throws if it is missing.</summary>
    public string this[string name] =>
        fields.GetValueOrDefault(name) is { Length: > 0 and <= MaxValueLength } value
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
        SignedFields signed = new();
        foreach ((string name, StringValues values) in await ParametersOf(request))
        {
            signed.fields[name] = values is [string only] ? only : throw new PaymentRefusal("A parameter comes twice.");
        }

        // The signature covers all other fields.
        signed.fields.Remove("signature", out string? signature);
        string expected = Convert.ToHexStringLower(sign(signed.fields));
        bool isSignatureRight = CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected),
            Encoding.UTF8.GetBytes(signature ?? "")
        );
        if (!isSignatureRight)
        {
            throw new PaymentRefusal("The signature is wrong.", StatusCodes.Status401Unauthorized);
        }

        bool hasTime = int.TryParse(signed["timestamp"], CultureInfo.InvariantCulture, out int time);
        long now = clock.GetUtcNow().ToUnixTimeSeconds();
        return hasTime && Math.Abs(now - time) <= MaxSecondsFromClock
            ? signed
            : throw new PaymentRefusal("The device's clock is wrong.", StatusCodes.Status408RequestTimeout);
    }

    private static async Task<IEnumerable<KeyValuePair<string, StringValues>>> ParametersOf(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : request.Query;
        }
        catch (Exception error) when (error is not BadHttpRequestException)
        {
            throw new PaymentRefusal("The form can't be read.");
        }
    }
}
