namespace VxMatch3;

/// <summary>
/// The monsters of a board. Each eats the plain pieces of its colour that are destroyed anywhere on the board.
/// </summary>
public sealed partial class MonsterElements
{
    public readonly List<MonsterElementPieces> pieces = [];

    public void Init(Match3Game game, LevelDefinition level)
    {
        foreach (LevelDefinition.MonsterElement element in level.monsterElements.elements)
        {
            MonsterElementPieces monster = new(element);
            pieces.Add(monster);
            monster.CreateView(game);
            monster.Occupy(game);
        }
    }

    public void AddToGoalsAtStart(Match3Goals goals)
    {
        for (int i = 0; i < pieces.Count; i++)
        {
            goals.GetChipTypeCounter(pieces[i].goalKey).countAtStart++;
        }
    }

    /// <summary>The monster that a plain piece should fly to; null if no monster needs its colour.</summary>
    public MonsterElementPieces? GetPieceThatNeedsFeeding(Match3Goals.ChipTypeDef chipTypeDef) =>
        chipTypeDef.chipType == ChipType.Chip ? HungryMonster(chipTypeDef.itemColor) : null;

    /// <summary>Whether a monster needs the piece in the cell.</summary>
    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef chipTypeDef)
    {
        if (chipTypeDef.chipType != ChipType.MonsterBlocker || HungryMonster(chipTypeDef.itemColor) is null)
        {
            return false;
        }

        Match3Goals.ChipTypeDef food = new(ChipType.Chip, chipTypeDef.itemColor);
        return slot.chip is { } chip && chip.IsCompatibleWithPickupGoal(food);
    }

    private MonsterElementPieces? HungryMonster(ItemColor color)
    {
        for (int i = 0; i < pieces.Count; i++)
        {
            if (pieces[i].isMoreChipsRequiredToCollect && pieces[i].element.itemColor == color)
            {
                return pieces[i];
            }
        }

        return null;
    }
}
