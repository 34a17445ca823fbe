namespace Corvella.Payments;

/// <content>
/// Converts amounts of money to text. Calculates with decimals, because a double can't hold 19.99 exactly. The game
/// uses only <see cref="AutoDoubleCash(double)"/>.
/// </content>
public static partial class HelperFuncs
{
    /// <summary>Rounds to cents, and writes no zeros at the end.</summary>
    private const string CentsFormat = "0.##";

    /// <summary>Rounds up to cents: 4.001 is "4.01", 4.5 is "4.5". Ignores digits after the fourth decimal.</summary>
    public static string AutoDoubleCash(double cash)
    {
        decimal hundredthsOfCents = Math.Floor((decimal)cash * 10000);
        decimal cents = Math.Ceiling(hundredthsOfCents / 100);
        return Write(cents / 100, CentsFormat);
    }

    /// <summary>
    /// Rounds to one decimal, or to a whole number if the digits after the point (5 for both 4.05 and 4.5) are
    /// less than <paramref name="minerror"/>.
    /// </summary>
    public static string AutoDoubleCash(double cash, int minerror)
    {
        string[] parts = Write((decimal)cash, "0.###############").Split('.');
        bool isWhole = parts.Length == 1;
        bool isNearlyWhole = isWhole || long.Parse(parts[1]) < minerror;
        return Write((decimal)cash, isNearlyWhole ? "0" : "0.0");
    }

    /// <summary>Rounds to the nearest cent.</summary>
    public static string AutoDoubleCash45(double cash) => Write((decimal)cash, CentsFormat);

    /// <summary>Rounds down to cents.</summary>
    public static string AutoDoubleCashOld(double cash)
    {
        decimal dollars = Math.Round((decimal)cash, decimals: 2, MidpointRounding.ToZero);
        return Write(dollars, CentsFormat);
    }

    /// <summary>Rounds to one decimal. Writes a whole amount without decimals.</summary>
    public static string AutoDoubleCashEx(double cash) => Write((decimal)cash, double.IsInteger(cash) ? "0" : "0.0");

    public static double DoubleCashUp(double cash) => CultureConverter.ToDouble(AutoDoubleCash(cash));

    /// <summary>Converts a value to text. The type 0 means dollars, 2 a percentage.</summary>
    public static string CurrencyToStringStart0(int type, object value) =>
        type switch
        {
            0 => "$" + AutoDoubleCash(CultureConverter.ToDouble(value)),
            2 => $"{Convert.ToInt32(value, CultureConverter.culture)}%",
            _ => Convert.ToString(value, CultureConverter.culture) ?? "",
        };

    /// <summary>Does the same with other types: 1 means dollars, 3 a percentage.</summary>
    public static string CurrencyToStringStart1(int type, object value) => CurrencyToStringStart0(type - 1, value);

    /// <summary>Converts a number to text, with a comma before the last three digits.</summary>
    public static string NumberToDotNumber(long number)
    {
        string text = number.ToString(CultureConverter.culture);
        return number is >= 1000 or <= -1000 ? text.Insert(text.Length - 3, ",") : text;
    }

    private static string Write(decimal amount, string format) => amount.ToString(format, CultureConverter.culture);
}
