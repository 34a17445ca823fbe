using System.Globalization;

namespace Corvella.Payments;

/// <summary>The checks of a form's fields. Each answers with what the player is told, or null when the text is right.</summary>
public static class FieldChecks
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
        if (
            text.Length < 4
            || text.Split('/', 2) is not [string month, string year]
            || month.Length != 2
            || NumberIn(month) is not (>= 1 and <= 12)
        )
        {
            return WrongDate;
        }

        int? full = NumberIn(year) is { } number ? number + (number <= 99 ? 2000 : 0) : null;
        return Unless(text.Length is 5 or 7, "Please enter 2 or 4 digit year")
            ?? Unless(full >= thisYear && full <= 2099 && year[0] != '0', "Please enter the correct year");
    }

    public static string? CheckCVC(string text) => Unless(text.Length >= 3, "Please enter the correct credit card CVC");

    public static string? CheckFirstName(string text) => Filled(text, "Please enter the correct First Name");

    public static string? CheckLastName(string text) => Filled(text, "Please enter the correct Last Name");

    public static string? CheckEmail(string text) =>
        Unless(HelperFuncs.IsEmailString(text), "Email format is not correct");

    public static string? CheckDateLen5(string text) => Unless(text.Length >= 5 && text.Contains('/'), WrongDate);

    public static string? CheckCountry(string text) => Filled(text, "Please enter the correct country!");

    public static string? CheckCountryCode(string text) => CheckCountry(text);

    public static string? CheckCash(string text) => Unless(text.Length >= 2, WrongAmount);

    public static string? CheckCashNoMark(string text, double limit) =>
        Unless(
            !text.StartsWith('.')
                && double.TryParse(
                    text,
                    NumberStyles.AllowDecimalPoint,
                    CultureInfo.InvariantCulture,
                    out double amount
                )
                && amount >= limit,
            WrongAmount
        );

    public static string? CheckProvince(string text) => Filled(text, "Please enter the correct province/state!");

    public static string? CheckCity(string text) => Filled(text, "Please enter the correct town/city!");

    public static string? CheckAddress(string text) => Filled(text, "Please enter correct address!");

    public static string? CheckZipCode(string text) => Filled(text, "Please enter the correct zip code!");

    public static string? CheckZipCodeUS(string text) => CheckZipCode(text);

    public static string? CheckBirthday(string text) => Filled(text, "Please enter correct birthday!");

    public static string? CheckInviteCode(string text) => Unless(text.Length == 6, "Code format is not correct");

    public static string? CheckPhoneNumber(string text) => Filled(text, "Please enter correct phone number!");

    public static string? CheckPassword(string text) => Unless(text.Length >= 6, "Password format is not correct");

    public static string? CheckDefault(string text) => Filled(text, "Please enter correct format!");

    private static string? Unless(bool isRight, string message) => isRight ? null : message;

    private static string? Filled(string text, string message) => Unless(!string.IsNullOrWhiteSpace(text), message);

    private static int? NumberIn(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;
}
