namespace Corvella.Bench;

/// <summary>What is told of a series of measurements.</summary>
internal static class Figures
{
    public static double Median(this IEnumerable<double> figures)
    {
        double[] sorted = [.. figures.Order()];
        return sorted[sorted.Length / 2];
    }
}
