using System.Numerics;

namespace VxMatch3;

/// <summary>The playing cells of a level.</summary>
public sealed class LevelDefinitionTilesSlotsProvider(LevelDefinition level) : TilesSlotsProvider
{
    private readonly List<Slot> allSlots = [];

    public override int MaxSlots => level.size.width * level.size.height;

    public override Vector2 StartPosition(float slotSize) =>
        CenteredStart(new IntVector2(level.size.width, level.size.height), slotSize);

    public override Slot GetSlot(IntVector2 position) =>
        new(position, level.GetSlot(position) is { slotType: SlotType.PlayingSpace });

    public override List<Slot> GetAllSlots()
    {
        allSlots.Clear();
        foreach (LevelDefinition.SlotDefinition definition in level.slots)
        {
            bool isPlayingCell = definition.slotType == SlotType.PlayingSpace;
            allSlots.Add(new Slot(definition.position, isOccupied: isPlayingCell));
        }

        return allSlots;
    }
}
