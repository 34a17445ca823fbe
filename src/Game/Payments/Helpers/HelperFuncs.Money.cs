namespace Corvella.Payments;

/// <content>
/// Writes amounts as text, with a full stop. They are calculated as decimals, since a double can't hold 19.99 exactly.
/// The game uses only <see cref="AutoDoubleCash(double)"/>.
/// </content>
public static partial class HelperFuncs
{
    /// <summary>
    /// Rounds up to cents, and writes no zeros at the end: 4.001 is "4.01", 4.5 is "4.5". Ignores digits after the
    /// fourth decimal.
    /// </summary>
    public static string AutoDoubleCash(double cash) =>
        Write(Math.Ceiling(Math.Floor((decimal)cash * 10000) / 100) / 100, "0.##");

    /// <summary>
    /// Rounds to one decimal. Rounds to none if the decimals, read as a whole number, are less than
    /// <paramref name="minerror"/>.
    /// </summary>
    public static string AutoDoubleCash(double cash, int minerror)
    {
        string[] parts = Write((decimal)cash, "0.###############").Split('.');
        return Write((decimal)cash, parts.Length == 1 || long.Parse(parts[1]) < minerror ? "0" : "0.0");
    }

    /// <summary>Rounds to the nearest cent.</summary>
    public static string AutoDoubleCash45(double cash) => Write((decimal)cash, "0.##");

    /// <summary>Rounds down to cents.</summary>
    public static string AutoDoubleCashOld(double cash) =>
        Write(Math.Round((decimal)cash, 2, MidpointRounding.ToZero), "0.##");

    /// <summary>Rounds to one decimal; a whole amount has none.</summary>
    public static string AutoDoubleCashEx(double cash) => Write((decimal)cash, double.IsInteger(cash) ? "0" : "0.0");

    public static double DoubleCashUp(double cash) => CultureConverter.ToDouble(AutoDoubleCash(cash));

    /// <summary>Writes a value by its type: 0 is dollars, 2 a percentage.</summary>
    public static string CurrencyToStringStart0(int type, object value) =>
        type switch
        {
            0 => "$" + AutoDoubleCash(CultureConverter.ToDouble(value)),
            2 => $"{Convert.ToInt32(value, CultureConverter.culture)}%",
            _ => Convert.ToString(value, CultureConverter.culture) ?? "",
        };

    /// <summary>Does the same with types that start at 1: 1 is dollars, 3 a percentage.</summary>
    public static string CurrencyToStringStart1(int type, object value) => CurrencyToStringStart0(type - 1, value);

    /// <summary>Writes a comma before the last three digits.</summary>
    public static string NumberToDotNumber(long number)
    {
        string text = number.ToString(CultureConverter.culture);
        return number is >= 1000 or <= -1000 ? text.Insert(text.Length - 3, ",") : text;
    }

    private static string Write(decimal amount, string format) => amount.ToString(format, CultureConverter.culture);
}
