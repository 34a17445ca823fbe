using System.Globalization;

namespace Corvella.Payments;

/// <summary>
/// Reads numbers as the payment servers write them: with a full stop, whatever the device's language.
/// </summary>
public static class CultureConverter
{
    public static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static float ToSingle(object value) => Convert.ToSingle(value, culture);

    public static double ToDouble(object value) => Convert.ToDouble(value, culture);
}
