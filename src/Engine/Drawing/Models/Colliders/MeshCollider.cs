namespace Corvella.Engine;

/// <summary>The triangles of a mesh. Rays can hit them from either side.</summary>
public sealed class MeshCollider(ModelMesh mesh) : Collider
{
    public ModelMesh Mesh => mesh;

    public override Collider Copy() => new MeshCollider(mesh);

    protected override float? HitLocal(Ray ray)
    {
        if (ray.HitBox(mesh.Bounds.Min, mesh.Bounds.Max) is null)
        {
            return null;
        }

        ReadOnlySpan<ModelVertex> vertices = mesh.Vertices;
        ReadOnlySpan<int> indices = mesh.Indices;
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < indices.Length; i += 3)
        {
            float? distance = ray.HitTriangle(
                vertices[indices[i]].Position,
                vertices[indices[i + 1]].Position,
                vertices[indices[i + 2]].Position
            );
            if (distance < nearest)
            {
                nearest = distance.Value;
            }
        }

        return float.IsPositiveInfinity(nearest) ? null : nearest;
    }
}
