using System.Globalization;

namespace Corvella.Payments;

/// <content>The game doesn't use these: its form asks only for a card, a name and a mail address.</content>
public static partial class FieldChecks
{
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
}
