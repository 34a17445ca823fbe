using System.Text.RegularExpressions;

namespace Corvella.Payments;

// What may be written where.
public static partial class HelperFuncs
{
    private const string InvalidChars = " '\"~`!@#$%^&*()+=><|{}/\\:;,?.\u3002\uFF0C";

    public static bool IsEmailString(string text) => MailPattern().IsMatch(text.ToLowerInvariant());

    public static bool IsEmailStringOld(string text)
    {
        int dot = text.LastIndexOf('.');
        return dot >= 0
            && text.Split('@', StringSplitOptions.RemoveEmptyEntries).Length == 2
            && dot != text.LastIndexOf('@') + 1
            && dot != text.Length - 1
            && !text.AsSpan(dot).ContainsAny('_', '-')
            && !text.Contains("..");
    }

    public static bool IsChineseLetter(int code) => code is >= 0x4E00 and <= 0x9FFF;

    /// <summary>May stand in a name.</summary>
    public static bool IsValidChar(char c) => c >= ' ' && !InvalidChars.Contains(c);

    public static bool IsEmailChar(char c) => char.IsAsciiLetterOrDigit(c) || c is '.' or '@' or '_' or '-';

    public static bool IsCardNumberChar(char c) => char.IsAsciiDigit(c) || c == ' ';

    public static bool IsCreditDateChar(char c) => char.IsAsciiDigit(c) || c == '/';

    public static bool IsPhoneNumberChar(char c) => char.IsAsciiDigit(c) || c == '+';

    public static bool IsCityChar(char c) => char.IsAsciiLetter(c) || c == ' ';

    public static bool IsLetterNameChar(char c) => char.IsAsciiLetterOrDigit(c) || c is ' ' or '_' or '.';

    public static bool IsCashChar(string text, char c) => IsCashCharNoMark(text, c) || (c == '$' && !text.Contains(c));

    public static bool IsCashCharNoMark(string text, char c) => char.IsAsciiDigit(c) || (c == '.' && !text.Contains(c));

    [GeneratedRegex(@"^([0-9A-Za-z\-_\.]+)@([0-9a-z]+\.[a-z]{2,3}(\.[a-z]{2})?)$")]
    private static partial Regex MailPattern();
}
