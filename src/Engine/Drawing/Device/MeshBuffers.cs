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
            vertexBuffer = Rlgl.LoadVertexBuffer(vertices, mesh.Vertices.Length * sizeof(ModelVertex), false);
        }

        Gl.SetAttribute<ModelVertex>(0, 3, Gl.Float, 0);
        Gl.SetAttribute<ModelVertex>(1, 3, Gl.Float, 12);
        Gl.SetAttribute<ModelVertex>(2, 2, Gl.Float, 24);
        Gl.SetAttribute<ModelVertex>(3, 4, Gl.UnsignedByte, 32);
        fixed (int* indices = mesh.Indices)
        {
            indexBuffer = Rlgl.LoadVertexBufferElement(indices, mesh.Indices.Length * sizeof(int), false);
        }
    }

    /// <summary>Whether the mesh is no longer used.</summary>
    public bool IsOrphan => !source.TryGetTarget(out _);

    public void Use() => Rlgl.EnableVertexArray(vertexArray);

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
