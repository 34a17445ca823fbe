namespace Corvella.Engine;

/// <summary>One draw call: a part of the finished index list.</summary>
internal struct DrawBatch
{
    public DrawState State;
    public int TextureVersion;
    public int FirstIndex;
    public int IndexCount;

    /// <summary>Whether any picture has a <see cref="ColorAdjustment"/>. If not, a simpler shader is used.</summary>
    public bool IsAdjusted;

    /// <summary>The first and the last item of the batch, while the list is being built.</summary>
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
