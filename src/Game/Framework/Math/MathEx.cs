namespace Corvella.Framework;

/// <summary>The smaller and the larger of two numbers.</summary>
public static class MathEx
{
    public static long Min(long a, long b) => a < b ? a : b;

    public static long Max(long a, long b) => a > b ? a : b;

    public static float Max(float a, float b) => a > b ? a : b;

    public static double Max(double a, double b) => a > b ? a : b;
}
