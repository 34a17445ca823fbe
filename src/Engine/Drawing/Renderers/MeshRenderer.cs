namespace Corvella.Engine;

/// <summary>Shows a mesh at its object's position, covered by a material.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public Material Material { get; set; } = new();

    protected internal override void Draw(DrawList list)
    {
        if (Mesh is { } mesh && Material.Color.A > 0)
        {
            list.Draw(mesh, Material, Object.WorldMatrix);
        }
    }
}
