using Corvella.Framework;

namespace VxMatch3;

/// <summary>One pool of views with the pieces and colours that it can draw.</summary>
public sealed class PieceCreatorPool
{
    public PieceType type;
    public List<ChipType> chipTypeList = [];
    public List<ItemColor> itemColorList = [];
    public ComponentPool? pool;
}
