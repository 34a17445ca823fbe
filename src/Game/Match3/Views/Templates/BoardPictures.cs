using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The drawn pictures of the board, as parts of views.</summary>
internal static class BoardPictures
{
    /// <summary>The part of its cell that a piece fills.</summary>
    public const float PieceSize = 1;

    /// <summary>A missing picture is told in the log and shown as a plain square.</summary>
    public static Sprite Get(string name) => Host.Current.Assets.Load<Sprite>(name) ?? Sprite.StandIn;

    /// <summary>A picture of the board folder; its frame is so many cells wide.</summary>
    public static SceneObject Picture(string name, int order, float width = PieceSize) =>
        new(name) { Components = [Renderer($"board/{name}", order, width)] };

    /// <summary>A picture that throws its shadow on what lies below.</summary>
    public static SceneObject WithShadow(string name, int order, float width = PieceSize) =>
        new(name)
        {
            Components =
            [
                Renderer($"board/{name}-shadow", BoardOrder.Shadows, width),
                Renderer($"board/{name}", order, width),
            ],
        };

    public static SpriteRenderer Renderer(string name, int order, float width)
    {
        Sprite sprite = Get(name);
        return new SpriteRenderer
        {
            Sprite = sprite,
            Size = new Vector2(width, width * sprite.Size.Y / sprite.Size.X),
            SortingOrder = order,
        };
    }

    /// <summary>The word by which pictures name a colour of pieces.</summary>
    public static string NameOf(ItemColor color) =>
        color == ItemColor.Turqoise ? "turquoise" : color.ToString().ToLowerInvariant();

    public static string PieceOf(ItemColor color) =>
        color == ItemColor.AdditionalElement ? "heart" : $"piece-{NameOf(color)}";

    /// <summary>Puts a part so many cells from the middle of its view.</summary>
    public static SceneObject At(this SceneObject part, float right, float up)
    {
        part.LocalPosition = new Vector3(right, up, 0);
        return part;
    }
}
