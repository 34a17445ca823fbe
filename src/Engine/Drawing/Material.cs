using System.Numerics;

namespace Corvella.Engine;

/// <summary>The look of a mesh. Renderers that share a material change together.</summary>
public sealed class Material
{
    /// <summary>The picture to which texture coordinates refer. If null, the mesh has a plain colour.</summary>
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public ColorAdjustment Adjustment { get; set; } = ColorAdjustment.Neutral;

    public bool IsAdditive { get; set; }

    /// <summary>Moves the picture over the mesh. To move it beyond its edges, use a texture that repeats.</summary>
    public Vector2 TextureOffset { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Material Copy() => (Material)MemberwiseClone();
}
