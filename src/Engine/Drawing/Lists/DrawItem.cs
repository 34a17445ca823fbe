namespace Corvella.Engine;

/// <summary>What one renderer added in one go: a run of triangles, chained to the next one of its batch.</summary>
internal struct DrawItem
{
    public DrawState State;
    public int FirstVertex;
    public int VertexCount;
    public int FirstIndex;
    public int IndexCount;
    public int Next;
}
