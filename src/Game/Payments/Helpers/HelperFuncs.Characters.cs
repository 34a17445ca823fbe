using System.Text.RegularExpressions;

namespace Corvella.Payments;

/// <content>Checks mail addresses, and the characters that a text field accepts.</content>
public static partial class HelperFuncs
{
    public static bool IsEmailString(string text) => mailReg().IsMatch(text.ToLowerInvariant());

    public static bool IsNumberChar(char c) => char.IsAsciiDigit(c);

    /// <summary>Payment centres accept only these letters in the name on a card.</summary>
    public static bool IsEnNameChar(char c) => char.IsAsciiLetter(c);

    public static bool IsCountryCodeChar(char c) => char.IsAsciiLetter(c);

    public static bool IsLetterNumberChar(char c) => char.IsAsciiLetterOrDigit(c);

    public static bool IsEmailChar(char c) =>
        char.IsAsciiLetterOrDigit(c) || c is '.' or '@' or '_' or '-' or '+' or '\'';

    public static bool IsCardNumberChar(char c) => char.IsAsciiDigit(c) || c == ' ';

    public static bool IsCreditDateChar(char c) => char.IsAsciiDigit(c) || c == '/';

    public static bool IsPhoneNumberChar(char c) => char.IsAsciiDigit(c) || c == '+';

    public static bool IsCityChar(char c) => char.IsAsciiLetter(c) || c == ' ';

    public static bool IsStateChar(char c) => IsCityChar(c);

    /// <summary>Whether the character may be added to an amount with a dollar sign.</summary>
    public static bool IsCashChar(string text, char c)
    {
        bool isFirstDollarSign = c == '$' && !text.Contains(c);
        return isFirstDollarSign || IsCashCharNoMark(text, c);
    }

    /// <summary>Whether the character may be added to an amount without a dollar sign.</summary>
    public static bool IsCashCharNoMark(string text, char c)
    {
        bool isFirstPoint = c == '.' && !text.Contains(c);
        return isFirstPoint || char.IsAsciiDigit(c);
    }

    [GeneratedRegex(@"^[0-9a-z\-_\.+']+@([0-9a-z][0-9a-z\-]*\.)+[a-z]{2,}$")]
    private static partial Regex mailReg();
}
