using System.Globalization;

namespace Corvella.Payments;

/// <summary>
/// Checks the texts of a form's fields. Each method returns the message for the player, or null if the text is right.
/// </summary>
public static partial class FieldChecks
{
    private const string WrongDate = "Please enter the correct credit card date";
    private const string WrongAmount = "Please enter the correct amount!";

    public static string? CheckCardNumber(string text)
    {
        string digits = text.Replace(" ", "");
        bool isRight = digits.Length >= 14 && CreditCard.IsLuhnValid(digits);
        return MessageUnless(isRight, "Please enter the correct credit card number");
    }

    public static string? CheckDate(string text, int thisYear)
    {
        string[] parts = text.Split('/', 2);
        bool hasYear = parts.Length == 2 && text.Length >= 4;
        if (!hasYear || !IsMonth(parts[0]))
        {
            return WrongDate;
        }

        // The month and the "/" are three characters.
        bool hasTwoOrFourDigits = text.Length is 5 or 7;
        if (!hasTwoOrFourDigits)
        {
            return "Please enter 2 or 4 digit year";
        }

        int? year = ParseNumber(parts[1]);
        int? fullYear = year <= 99 ? 2000 + year : year;

        // Otherwise, "0030" would count as 2030.
        bool beginsWithZero = parts[1][0] == '0';
        bool isRight = fullYear >= thisYear && fullYear <= 2099 && !beginsWithZero;
        return MessageUnless(isRight, "Please enter the correct year");
    }

    public static string? CheckCVC(string text) =>
        MessageUnless(text.Length >= 3, "Please enter the correct credit card CVC");

    public static string? CheckFirstName(string text) => MessageIfEmpty(text, "Please enter the correct First Name");

    public static string? CheckLastName(string text) => MessageIfEmpty(text, "Please enter the correct Last Name");

    public static string? CheckEmail(string text) =>
        MessageUnless(HelperFuncs.IsEmailString(text), "Email format is not correct");

    private static string? MessageUnless(bool isRight, string message) => isRight ? null : message;

    private static string? MessageIfEmpty(string text, string message) =>
        string.IsNullOrWhiteSpace(text) ? message : null;

    private static bool IsMonth(string text) => text.Length == 2 && ParseNumber(text) is >= 1 and <= 12;

    private static int? ParseNumber(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;
}
