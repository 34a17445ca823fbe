using System.Buffers;
using System.Globalization;
using System.Text;

namespace Corvella.Framework;

/// <summary>Formats prices, numbers, times and texts.</summary>
public static class VxFormat
{
    private static readonly string ControlCharacters = string.Concat(
        Enumerable.Range(start: 0, count: 32).Select(static code => (char)code)
    );

    private static readonly SearchValues<char> Escaped = SearchValues.Create("\"'<>\\" + ControlCharacters);

    public static string FormatPrice(int price, bool rem = false) => FormatPrice((long)price, rem);

    /// <summary>Writes an amount of coins in groups of three digits, except for the millions: "1234 567 890".</summary>
    /// <param name="rem">Whether the first group is padded with zeros, because it follows another group.</param>
    public static string FormatPrice(long price, bool rem = false)
    {
        if (price < 1000)
        {
            return Group(price, rem);
        }

        if (price <= 999999)
        {
            return $"{Group(price / 1000, rem)} {Group(price % 1000, padded: true)}";
        }

        string millions = Group(price / 1000000, rem);
        long rest = price % 1000000;

        // FormatPrice would leave out the thousands.
        return rest < 1000
            ? $"{millions} 000 {Group(rest, padded: true)}"
            : $"{millions} {FormatPrice(rest, rem: true)}";
    }

    /// <summary>Writes 0.257 as "25".</summary>
    public static string FormatPercent(float p) => ((int)(p * 100)).ToString(CultureInfo.InvariantCulture);

    /// <summary>Writes at least two digits.</summary>
    public static string FormatTime(int t) => t <= 9 ? $"0{t}" : t.ToString(CultureInfo.InvariantCulture);

    /// <summary>Writes minutes and seconds, with hours and days in front if there are any.</summary>
    public static string FormatTimeSpan(TimeSpan span)
    {
        string text = $"{FormatTime(span.Minutes)}:{FormatTime(span.Seconds)}";
        text = span.TotalHours >= 1 ? $"{FormatTime(span.Hours)}:{text}" : text;
        return span.TotalDays >= 1 ? $"{FormatTime(span.Days)}:{text}" : text;
    }

    /// <summary>Joins texts with <paramref name="glue"/>. Empty texts at the beginning are left out.</summary>
    public static string Implode(IEnumerable<string> texts, string glue)
    {
        StringBuilder joined = new();
        foreach (string text in texts)
        {
            joined.Append(joined.Length > 0 ? glue : "").Append(text);
        }

        return joined.ToString();
    }

    /// <summary>Escapes a text for a JavaScript or JSON string.</summary>
    public static string JavaScriptStringEncode(string? value, bool addDoubleQuotes)
    {
        string text = value ?? "";
        if (text.AsSpan().ContainsAny(Escaped))
        {
            StringBuilder encoded = new(capacity: text.Length);
            foreach (char character in text)
            {
                encoded.Append(Encode(character));
            }

            text = encoded.ToString();
        }

        return addDoubleQuotes ? $"\"{text}\"" : text;
    }

    private static string Encode(char character) =>
        character switch
        {
            '\b' => "\\b",
            '\t' => "\\t",
            '\n' => "\\n",
            '\f' => "\\f",
            '\r' => "\\r",
            '"' => "\\\"",
            '\\' => "\\\\",
            < ' ' or '\'' or '<' or '>' => $"\\u{(int)character:x4}",
            _ => character.ToString(),
        };

    private static string Group(long digits, bool padded) =>
        digits.ToString(padded ? "000" : "0", CultureInfo.InvariantCulture);
}
