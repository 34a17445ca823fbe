namespace Corvella.Engine;

/// <summary>
/// The triangles that a renderer added in one call. The items of a batch are a linked list: <c>Next</c> is the index of
/// the next item, or -1.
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
