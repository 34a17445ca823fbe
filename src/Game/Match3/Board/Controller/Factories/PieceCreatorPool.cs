using Corvella.Framework;

namespace VxMatch3;

/// <summary>A pool of views, with the types and colours of the pieces that it serves.</summary>
public sealed class PieceCreatorPool
{
    public PieceType type;
    public List<ChipType> chipTypeList = [];
    public List<ItemColor> itemColorList = [];
    public ComponentPool? pool;
}
