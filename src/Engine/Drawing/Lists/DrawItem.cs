namespace Corvella.Engine;

/// <summary>
/// The triangles that a renderer added in one call, with the number of the next item in the same batch.
/// </summary>
internal struct DrawItem
{
    public DrawState State;
    public int FirstVertex;
    public int VertexCount;
    public int FirstIndex;
    public int IndexCount;
    public int Next;
}
