using System.Globalization;

namespace Corvella.Payments;

/// <summary>
/// Checks the texts of a form's fields. Each method returns the message for the player, or null if the text is right.
/// </summary>
public static partial class FieldChecks
{
    private const string WrongDate = "Please enter the correct credit card date";
    private const string WrongAmount = "Please enter the correct amount!";

    public static string? CheckCardNumber(string text) =>
        Unless(
            text.Replace(" ", "") is { Length: >= 14 } digits && CreditCard.IsLuhnValid(digits),
            "Please enter the correct credit card number"
        );

    public static string? CheckDate(string text, int thisYear)
    {
        if (text.Length < 4 || text.Split('/', 2) is not [string month, string year] || !IsMonth(month))
        {
            return WrongDate;
        }

        int? fullYear = NumberIn(year) is { } number ? number + (number <= 99 ? 2000 : 0) : null;
        return Unless(text.Length is 5 or 7, "Please enter 2 or 4 digit year")
            ?? Unless(fullYear >= thisYear && fullYear <= 2099 && year[0] != '0', "Please enter the correct year");
    }

    public static string? CheckCVC(string text) => Unless(text.Length >= 3, "Please enter the correct credit card CVC");

    public static string? CheckFirstName(string text) => Filled(text, "Please enter the correct First Name");

    public static string? CheckLastName(string text) => Filled(text, "Please enter the correct Last Name");

    public static string? CheckEmail(string text) =>
        Unless(HelperFuncs.IsEmailString(text), "Email format is not correct");

    private static string? Unless(bool isRight, string message) => isRight ? null : message;

    private static string? Filled(string text, string message) => Unless(!string.IsNullOrWhiteSpace(text), message);

    private static bool IsMonth(string text) => text.Length == 2 && NumberIn(text) is >= 1 and <= 12;

    private static int? NumberIn(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;
}
