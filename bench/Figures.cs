namespace Corvella.Bench;

/// <summary>Calculates with series of measurements.</summary>
internal static class Figures
{
    public static double Median(this IEnumerable<double> figures)
    {
        double[] sorted = [.. figures.Order()];
        return sorted[sorted.Length / 2];
    }
}
