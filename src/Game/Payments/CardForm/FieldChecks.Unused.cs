using System.Globalization;

namespace Corvella.Payments;

/// <content>Checks that the game doesn't use.</content>
public static partial class FieldChecks
{
    public static string? CheckDateLen5(string text) =>
        MessageUnless(text.Length >= 5 && text.Contains('/'), WrongDate);

    public static string? CheckCountry(string text) => MessageIfEmpty(text, "Please enter the correct country!");

    public static string? CheckCountryCode(string text) => CheckCountry(text);

    public static string? CheckCash(string text) => MessageUnless(text.Length >= 2, WrongAmount);

    public static string? CheckCashNoMark(string text, double limit)
    {
        const NumberStyles Style = NumberStyles.AllowDecimalPoint;
        bool isNumber = double.TryParse(text, Style, CultureInfo.InvariantCulture, out double amount);
        bool isRight = isNumber && amount >= limit && !text.StartsWith('.');
        return MessageUnless(isRight, WrongAmount);
    }

    public static string? CheckProvince(string text) =>
        MessageIfEmpty(text, "Please enter the correct province/state!");

    public static string? CheckCity(string text) => MessageIfEmpty(text, "Please enter the correct town/city!");

    public static string? CheckAddress(string text) => MessageIfEmpty(text, "Please enter correct address!");

    public static string? CheckZipCode(string text) => MessageIfEmpty(text, "Please enter the correct zip code!");

    public static string? CheckZipCodeUS(string text) => CheckZipCode(text);

    public static string? CheckBirthday(string text) => MessageIfEmpty(text, "Please enter correct birthday!");

    public static string? CheckInviteCode(string text) => MessageUnless(text.Length == 6, "Code format is not correct");

    public static string? CheckPhoneNumber(string text) => MessageIfEmpty(text, "Please enter correct phone number!");

    public static string? CheckPassword(string text) =>
        MessageUnless(text.Length >= 6, "Password format is not correct");

    public static string? CheckDefault(string text) => MessageIfEmpty(text, "Please enter correct format!");
}
