using Raylib_cs;

namespace Corvella.Engine;

/// <summary>A model's mesh on the graphics card.</summary>
internal sealed unsafe class MeshBuffers : IDisposable
{
    private readonly uint vertexArray = Rlgl.LoadVertexArray();
    private readonly uint vertexBuffer;
    private readonly uint indexBuffer;
    private readonly WeakReference<ModelMesh> source;

    public MeshBuffers(ModelMesh mesh)
    {
        source = new WeakReference<ModelMesh>(mesh);
        Use();
        fixed (ModelVertex* vertices = mesh.Vertices)
        {
            vertexBuffer = Rlgl.LoadVertexBuffer(vertices, mesh.Vertices.Length * sizeof(ModelVertex), dynamic: false);
        }

        // Position, normal, texture coordinates and colour.
        Gl.SetAttribute<ModelVertex>(index: 0, count: 3, Gl.Float, offset: 0);
        Gl.SetAttribute<ModelVertex>(index: 1, count: 3, Gl.Float, offset: 12);
        Gl.SetAttribute<ModelVertex>(index: 2, count: 2, Gl.Float, offset: 24);
        Gl.SetAttribute<ModelVertex>(index: 3, count: 4, Gl.UnsignedByte, offset: 32);
        fixed (int* indices = mesh.Indices)
        {
            indexBuffer = Rlgl.LoadVertexBufferElement(indices, mesh.Indices.Length * sizeof(int), dynamic: false);
        }
    }

    /// <summary>Whether the game no longer uses the mesh.</summary>
    public bool IsUnused => !source.TryGetTarget(out _);

    public void Use() => Rlgl.EnableVertexArray(vertexArray);

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
