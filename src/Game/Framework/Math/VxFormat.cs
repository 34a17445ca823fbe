using System.Buffers;
using System.Globalization;
using System.Text;

namespace Corvella.Framework;

/// <summary>Texts for prices, counts and times, and for analytics records.</summary>
public static class VxFormat
{
    private static readonly SearchValues<char> Escaped = SearchValues.Create(
        "\"'<>\\" + string.Concat(Enumerable.Range(0, 32).Select(code => (char)code))
    );

    public static string FormatPrice(int price, bool rem = false) => FormatPrice((long)price, rem);

    /// <summary>How the shop and the like write coins: in groups of three digits ("1 234 567"); millions are one group.</summary>
    /// <param name="price">What to write.</param>
    /// <param name="rem">Pads the leading group with zeros: set for what follows a larger group.</param>
    public static string FormatPrice(long price, bool rem = false)
    {
        if (price < 1000)
        {
            return Group(price, rem);
        }

        if (price <= 999999)
        {
            return $"{Group(price / 1000, rem)} {Group(price % 1000, true)}";
        }

        long below = price % 1000000;
        string rest = below >= 1000 ? FormatPrice(below, true) : $"000 {Group(below, true)}";
        return $"{Group(price / 1000000, rem)} {rest}";
    }

    public static string FormatPercent(float p) => ((int)(p * 100)).ToString(CultureInfo.InvariantCulture);

    public static string FormatTime(int t) => t <= 9 ? $"0{t}" : t.ToString(CultureInfo.InvariantCulture);

    /// <summary>Minutes and seconds, with hours and days in front when there are any.</summary>
    public static string FormatTimeSpan(TimeSpan span)
    {
        string text = $"{FormatTime(span.Minutes)}:{FormatTime(span.Seconds)}";
        text = span.TotalHours >= 1 ? $"{FormatTime(span.Hours)}:{text}" : text;
        return span.TotalDays >= 1 ? $"{FormatTime(span.Days)}:{text}" : text;
    }

    /// <summary>Joins texts; nothing stands before the first one that isn't empty.</summary>
    public static string Implode(IEnumerable<string> texts, string glue)
    {
        StringBuilder joined = new();
        foreach (string text in texts)
        {
            joined.Append(joined.Length > 0 ? glue : "").Append(text);
        }

        return joined.ToString();
    }

    /// <summary>The text as it stands inside a JavaScript or JSON string literal.</summary>
    public static string JavaScriptStringEncode(string? value, bool addDoubleQuotes)
    {
        string text = value ?? "";
        if (text.AsSpan().ContainsAny(Escaped))
        {
            StringBuilder encoded = new(text.Length + 8);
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
