using System.Numerics;

namespace VxMatch3;

/// <summary>The cells of a running board that contain a certain thing.</summary>
public class LevelSlotsProvider(Match3Game game, Func<VxMatch3.Slot, bool> isOccupied) : TilesSlotsProvider
{
    private readonly List<Slot> allSlots = [];

    protected Match3Game Game => game;

    public override int MaxSlots => Game.board.size.x * Game.board.size.y;

    public override Vector2 StartPosition(float slotSize) => CenteredStart(Game.board.size, slotSize);

    public override Slot GetSlot(IntVector2 position) =>
        new(position, Game.GetSlot(position) is { } slot && isOccupied(slot));

    public override List<Slot> GetAllSlots()
    {
        allSlots.Clear();
        List<VxMatch3.Slot> slots = Game.board.sortedSlotsUpdateList;
        for (int i = 0; i < slots.Count; i++)
        {
            allSlots.Add(new Slot(slots[i].position, isOccupied(slots[i])));
        }

        return allSlots;
    }

    /// <summary>Counts the cells that contain the thing, which needn't be a slate.</summary>
    public virtual int CountColoredSlates()
    {
        int count = 0;
        List<VxMatch3.Slot> slots = Game.board.sortedSlotsUpdateList;
        for (int i = 0; i < slots.Count; i++)
        {
            count += isOccupied(slots[i]) ? 1 : 0;
        }

        return count;
    }
}
