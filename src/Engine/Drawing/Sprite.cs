using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// A picture, or a part of an atlas page. Its measures are in canvas units, of which a world unit has 100.
/// </summary>
public sealed class Sprite(Texture texture, Rect region, Vector2 size)
{
    public const float UnitsPerWorldUnit = 100;

    /// <summary>A gray square, shown where a picture is missing.</summary>
    public static readonly Sprite StandIn = new(
        new Texture(1, 1, static () => [0xC0, 0xC0, 0xC0, 0xC0]),
        new Rect(0, 0, 1, 1),
        new Vector2(256)
    );

    public Sprite(Texture texture)
        : this(texture, new Rect(0, 0, 1, 1), new Vector2(texture.Width, texture.Height)) { }

    public string Name { get; init; } = "";

    public Texture Texture { get; } = texture;

    /// <summary>The part of the texture, 0..1 from its lower left.</summary>
    public Rect Region { get; } = region;

    /// <summary>The picture's frame; what it shows may reach past it or keep inside it by <see cref="Outset"/>.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>How far the region reaches past the frame; negative where a transparent rim was cut off.</summary>
    public Edges Outset { get; init; }

    /// <summary>The point of the frame that lies on the object, 0..1 from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The rims that keep their width when the picture is stretched; all 0 when it is stretched as a whole.</summary>
    public Edges Border { get; init; }

    /// <summary>What the region covers, counted from the pivot.</summary>
    public Rect SeenFrame =>
        new(
            (-Pivot.X * Size.X) - Outset.Left,
            (-Pivot.Y * Size.Y) - Outset.Bottom,
            Size.X + Outset.Left + Outset.Right,
            Size.Y + Outset.Bottom + Outset.Top
        );

    public Vector2 WorldSize => Size / UnitsPerWorldUnit;

    /// <summary>
    /// A part of an untrimmed picture, 0..1 from its lower left. Of one that has a page to itself the part may reach past
    /// the edges, where their colours go on.
    /// </summary>
    public Sprite Part(Rect share)
    {
        Vector2 corner =
            new Vector2(Region.Left, Region.Bottom) + (new Vector2(share.Left, share.Bottom) * Region.Size);
        Rect region = new(corner.X, corner.Y, share.Width * Region.Width, share.Height * Region.Height);
        return new Sprite(Texture, region, Size * share.Size) { Name = Name };
    }

    /// <summary>Cuts a pixel region (from the top left, as picture files count) out of a page.</summary>
    public static Rect RegionOf(Texture texture, float x, float y, float width, float height) =>
        new(x / texture.Width, 1 - ((y + height) / texture.Height), width / texture.Width, height / texture.Height);
}
