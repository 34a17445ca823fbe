namespace Corvella.Payments;

/// <summary>Checks card numbers, and finds out a card's brand.</summary>
public static class CreditCard
{
    private const string Alphabet = "0123456789+/abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>An odd number, so that no two symbols are replaced by the same one.</summary>
    private const int Multiplier = 27;
    private const int Addend = 11;

    /// <summary>Whether the last digit matches the others. This finds most typing errors.</summary>
    public static bool IsLuhnValid(string digits)
    {
        int sum = 0;
        for (int i = 1; i <= digits.Length; i++)
        {
            int value = (digits[^i] - '0') * (i % 2 == 0 ? 2 : 1);
            sum += value > 9 ? value - 9 : value;
        }

        return sum % 10 == 0;
    }

    /// <summary>The game doesn't use it: nobody is asked for the brand of a card.</summary>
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

    /// <summary>The game doesn't use it: nobody is asked for the brand of a card.</summary>
    public static int GetBINNameIdx(string number) =>
        number switch
        {
            ['3', '7', ..] => 2,
            ['5', _, ..] => 1,
            ['4', _, ..] => 0,
            _ => -1,
        };

    /// <summary>Scrambles a text. This protects nothing, since anybody can undo it.</summary>
    public static string Encrypt(string text) =>
        string.Concat(
            HelperFuncs
                .StringToBase64String(text)
                .Select(static c =>
                    c == '=' ? '.' : Alphabet[((Alphabet.IndexOf(c) * Multiplier) + Addend) % Alphabet.Length]
                )
        );
}
