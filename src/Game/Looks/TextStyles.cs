using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>The text styles: brown on cream, and white with a dark outline on coloured grounds.</summary>
public static class TextStyles
{
    private static Font? Bold => Host.Current.Assets.Load<Font>("Fredoka-Bold");

    private static Font? SemiBold => Host.Current.Assets.Load<Font>("Fredoka-SemiBold");

    /// <summary>Titles, numbers and button texts on cream.</summary>
    public static TextStyle OnCream(float size) =>
        new()
        {
            Font = Bold,
            Size = size,
            Color = Palette.Brown,
            SmallestSize = size / 2,
        };

    /// <summary>Sentences on cream.</summary>
    public static TextStyle Body(float size) =>
        new()
        {
            Font = SemiBold,
            Size = size,
            Color = Palette.Brown,
            Wraps = true,
            SmallestSize = size / 2,
        };

    /// <summary>White text on a coloured ground.</summary>
    /// <param name="deep">The outline: a dark shade of the ground's colour.</param>
    public static TextStyle OnColor(float size, Color deep) =>
        new()
        {
            Font = Bold,
            Size = size,
            OutlineWidth = 4 + (size * 0.04f),
            OutlineColor = deep,
            SmallestSize = size / 2,
        };

    /// <summary>For titles and large buttons: like <see cref="OnColor"/>, but with a thick lower edge.</summary>
    public static TextStyle Raised(float size, Color deep) =>
        OnColor(size, deep) with
        {
            ShadowColor = deep,
            ShadowOffset = new Vector2(0, -size / 18),
        };
}
