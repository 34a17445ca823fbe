using System.Numerics;

namespace Corvella.Engine;

/// <summary>The look of a mesh. Renderers that share a material change together.</summary>
public sealed class Material
{
    /// <summary>
    /// The picture that the mesh's texture coordinates refer to. If null, the mesh has a plain colour.
    /// </summary>
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public ColorAdjustment Adjustment { get; set; } = ColorAdjustment.Neutral;

    public bool IsAdditive { get; set; }

    /// <summary>Moves the picture over the mesh. It may move past its edges only if its texture repeats.</summary>
    public Vector2 TextureOffset { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Material Copy() => (Material)MemberwiseClone();
}
