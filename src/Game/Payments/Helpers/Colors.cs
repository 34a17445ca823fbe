using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>The colours of currencies, and some plain colours. The game doesn't use this class.</summary>
public static class Colors
{
    public static readonly Color cash = new(0.19f, 0.67f, 0, 1);
    public static readonly Color bonus = cash;
    public static readonly Color gems = new(0, 0.72f, 1, 1);
    public static readonly Color exp = new(0.66f, 0.3f, 1, 1);

    /// <summary>Black, blue, cyan, grey, green, magenta, red, white and yellow.</summary>
    public static readonly IReadOnlyList<Color> colors =
    [
        new(0, 0, 0, 1),
        new(0, 0, 1, 1),
        new(0, 1, 1, 1),
        new(0.5f, 0.5f, 0.5f, 1),
        new(0, 1, 0, 1),
        new(1, 0, 1, 1),
        new(1, 0, 0, 1),
        new(1, 1, 1, 1),
        new(1, 0.921569f, 0.015686f, 1),
    ];

    public static Color GetRandColor() => colors[RandomCenter.Instance.Range(0, colors.Count)];
}
