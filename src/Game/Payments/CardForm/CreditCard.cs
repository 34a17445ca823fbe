namespace Corvella.Payments;

/// <summary>Checks card numbers, and finds out a card's brand.</summary>
public static class CreditCard
{
    private const string Alphabet = "0123456789+/abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>Shares no factor with 64, so that each of the 64 symbols gets its own replacement.</summary>
    private const int Multiplier = 27;
    private const int Addend = 11;

    /// <summary>Whether a card number's checksum is right. This finds most typing errors.</summary>
    public static bool IsLuhnValid(string digits)
    {
        int sum = 0;
        for (int i = 1; i <= digits.Length; i++)
        {
            // Counted from the end, every second digit is doubled.
            int digit = digits[^i] - '0';
            int value = i % 2 == 0 ? 2 * digit : digit;

            // Both digits of the value are added: 1 + 2 for 12, which is also 12 - 9.
            sum += value > 9 ? value - 9 : value;
        }

        return sum % 10 == 0;
    }

    /// <summary>Returns the card's brand. The game doesn't use this method.</summary>
    public static string GetBINName(string number) =>
        number switch
        {
            ['5', '0' or '8', ..] or ['6', '3' or '7', ..] => "Maestro",
            ['5', >= '1' and <= '5', ..] => "Master",
            ['3', '5', ..] => "JCB",
            ['3', '7', ..] => "American Express",
            ['6', '2', ..] => "Unionpay",
            ['4', ..] => "Visa",
            ['6', ..] => "Discover",
            ['7', ..] => "Gasoline",
            _ => "",
        };

    /// <summary>
    /// Returns 0 for Visa, 1 for Master, 2 for American Express, else -1. The game doesn't use this method.
    /// </summary>
    public static int GetBINNameIdx(string number) =>
        number switch
        {
            ['3', '7', ..] => 2,
            ['5', _, ..] => 1,
            ['4', _, ..] => 0,
            _ => -1,
        };

    /// <summary>Scrambles a text. This is no protection, because anybody can undo it.</summary>
    public static string Encrypt(string text)
    {
        string base64 = HelperFuncs.StringToBase64String(text);
        return string.Concat(base64.Select(Replace));

        static char Replace(char symbol)
        {
            if (symbol == '=')
            {
                return '.';
            }

            int newIndex = ((Alphabet.IndexOf(symbol) * Multiplier) + Addend) % Alphabet.Length;
            return Alphabet[newIndex];
        }
    }
}
