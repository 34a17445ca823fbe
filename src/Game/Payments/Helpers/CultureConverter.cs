using System.Globalization;

namespace Corvella.Payments;

/// <summary>Reads numbers with a decimal point, whatever the device's language is.</summary>
public static class CultureConverter
{
    public static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static float ToSingle(object value) => Convert.ToSingle(value, culture);

    public static double ToDouble(object value) => Convert.ToDouble(value, culture);
}
