namespace VxMatch3;

/// <summary>The cells of all elements that are still buried.</summary>
public sealed class HoleProvider(Match3Game game)
    : LevelSlotsProvider(game, slot => slot.game.board.burriedElements.ContainsPosition(slot.position))
{
    private readonly List<Slot> allSlots = [];

    public override int MaxSlots => GetAllSlots().Count;

    public override Slot GetSlot(IntVector2 position) =>
        new(position, Game.board.burriedElements.ContainsPosition(position));

    public override List<Slot> GetAllSlots()
    {
        allSlots.Clear();
        List<BurriedElementPiece> pieces = Game.board.burriedElements.elementPieces;
        for (int i = 0; i < pieces.Count; i++)
        {
            AddSlots(pieces[i].elementDefinition);
        }

        return allSlots;
    }

    public override int CountColoredSlates() => GetAllSlots().Count;

    private void AddSlots(LevelDefinition.BurriedElement element)
    {
        IntVector2 corner = element.position;
        IntVector2 opposite = element.oppositeCornerPosition;
        int left = Math.Min(corner.x, opposite.x);
        int right = Math.Max(corner.x, opposite.x);
        int bottom = Math.Min(corner.y, opposite.y);
        int top = Math.Max(corner.y, opposite.y);
        for (int x = left; x <= right; x++)
        {
            for (int y = bottom; y <= top; y++)
            {
                allSlots.Add(new Slot(new IntVector2(x, y), isOccupied: true));
            }
        }
    }
}
