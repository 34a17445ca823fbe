using System.Numerics;

namespace Corvella.Engine;

/// <summary>What a mesh is covered with. Renderers that hold the same material change together.</summary>
public sealed class Material
{
    /// <summary>The picture that the mesh's texture coordinates run over; none gives plain colour.</summary>
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public ColorAdjustment Adjustment { get; set; } = ColorAdjustment.Neutral;

    public bool IsAdditive { get; set; }

    /// <summary>Shifts the picture over the mesh; past its edges only when its texture repeats.</summary>
    public Vector2 TextureOffset { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Material Copy() => (Material)MemberwiseClone();
}
