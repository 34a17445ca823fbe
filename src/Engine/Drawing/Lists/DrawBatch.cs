namespace Corvella.Engine;

/// <summary>One draw call: a run of the finished index list.</summary>
internal struct DrawBatch
{
    public DrawState State;
    public int TextureVersion;
    public int FirstIndex;
    public int IndexCount;

    /// <summary>Whether any corner changes colours; if none does, a shorter shader draws it.</summary>
    public bool IsAdjusted;

    /// <summary>First and last item while the list is put together.</summary>
    internal int FirstItem;
    internal int LastItem;
    internal ScreenCells Cells;

    public readonly bool LooksLike(in DrawBatch other) =>
        State == other.State
        && TextureVersion == other.TextureVersion
        && FirstIndex == other.FirstIndex
        && IndexCount == other.IndexCount
        && IsAdjusted == other.IsAdjusted;
}
