using System.Numerics;

namespace VxMatch3;

/// <summary>A list of cells, such as the cells of a belt or of a move hint.</summary>
public sealed class ListSlotsProvider : TilesSlotsProvider
{
    public readonly List<Slot> allSlots = [];
    public Match3Game game = null!;

    public void Init(Match3Game game) => this.game = game;

    public void AddSlot(Slot slot) => allSlots.Add(slot);

    public void Clear() => allSlots.Clear();

    public bool ContainsPosition(IntVector2 position) => IndexOf(position) >= 0;

    public override int MaxSlots => allSlots.Count;

    public override Vector2 StartPosition(float slotSize) => CenteredStart(game.board.size, slotSize);

    public override Slot GetSlot(IntVector2 position)
    {
        int index = IndexOf(position);
        return index < 0 ? new Slot(position, isOccupied: false) : allSlots[index];
    }

    public override List<Slot> GetAllSlots() => allSlots;

    private int IndexOf(IntVector2 position)
    {
        for (int i = 0; i < allSlots.Count; i++)
        {
            if (allSlots[i].position == position)
            {
                return i;
            }
        }

        return -1;
    }
}
