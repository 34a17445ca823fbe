using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// A room as a layered drawing. Points are in pixels from its upper left corner, with y up, so every y in the room is
/// negative.
/// </summary>
public sealed partial class GraphicsSceneConfig
{
    private static readonly JsonSerializerOptions AsText = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
    };

    public int width { get; init; }
    public int height { get; init; }

    /// <summary>The items, from the back to the front.</summary>
    public List<VisualObject> objects { get; init; } = [];

    public override string ToString() => JsonSerializer.Serialize(this, AsText);

    /// <summary>One of the designs that the player can choose for an item, or its old furniture.</summary>
    public sealed class Variation
    {
        public string name { get; init; } = "";
        public List<VisualSprite> sprites { get; init; } = [];

        [JsonIgnore]
        public Sprite? thumbnailSprite { get; init; }

        /// <summary>The areas that take taps. If empty, those of the item are used.</summary>
        public List<Triangle> hitboxTriangles { get; init; } = [];
    }

    /// <summary>One layer of a variation. Its edges are distances from the drawing's left and upper edges.</summary>
    public sealed class VisualSprite
    {
        public string spriteName { get; init; } = "";

        [JsonIgnore]
        public Sprite? sprite { get; init; }

        /// <summary>Whether the layer is a shadow or a light, which doesn't grow or sparkle with the item.</summary>
        public bool isShadow { get; init; }
        public int left { get; init; }
        public int right { get; init; }
        public int top { get; init; }
        public int bottom { get; init; }

        /// <summary>The point from which the layer grows.</summary>
        public Vector3 pivotPosition { get; init; }

        /// <summary>Layers with a larger depth are in front.</summary>
        public int depth { get; init; }

        public int width => right - left;

        /// <summary>Negative, because top and bottom are distances from above.</summary>
        public int height => top - bottom;

        public Vector3 spritePosition
        {
            get
            {
                Vector2 upperLeft = Vector2.UnitY;
                Vector2 pivot = Vector2.Clamp(sprite?.Pivot ?? upperLeft, Vector2.Zero, Vector2.One);
                float distanceFromTop = bottom + (pivot.Y * height); // The height is negative.
                return new Vector3(left + (pivot.X * width), -distanceFromTop, 0);
            }
        }
    }

    /// <summary>A shape that takes taps, and its depth.</summary>
    public sealed record DrawnShape(int depth, ShapeGraphShape shape);

    /// <summary>A sloping plane with a z for each point of the drawing. A smaller z is nearer.</summary>
    public readonly record struct PlaneZSetup(float dc, float ac, float bc)
    {
        public float GetZ(Vector2 point) => dc - (point.X * ac) - (point.Y * bc);
    }

    /// <summary>A piece of an item's surface that takes taps.</summary>
    public sealed record Triangle(Vector2 p1, Vector2 p2, Vector2 p3, PlaneZSetup planeZSetup)
    {
        public bool IsInside(Vector2 point) => ShapeGraphShape.IsInside(point, [p1, p2, p3]);

        public float GetZ(Vector2 point) => planeZSetup.GetZ(point);
    }
}
