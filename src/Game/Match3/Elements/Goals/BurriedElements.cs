namespace VxMatch3;

/// <summary>The elements buried under the board, except on belts.</summary>
public sealed class BurriedElements
{
    public Match3Game game = null!;
    public readonly List<BurriedElementPiece> elementPieces = [];

    /// <summary>A copy to loop over, because collected elements leave the original list.</summary>
    private readonly List<BurriedElementPiece> tempList = [];

    public void Init(Match3Game game, LevelDefinition level)
    {
        this.game = game;
        LevelDefinition.ConveyorBelts conveyors = level.GetConveyorBelts();
        foreach (LevelDefinition.BurriedElement element in level.burriedElements.elements)
        {
            if (conveyors.IsPartOfConveyor(element.position))
            {
                // On a belt, the element moves with the contents of its cell.
                game.AddBurriedElementSlot(game.GetSlot(element.position), element);
                continue;
            }

            BurriedElementPiece piece = new();
            piece.Init(game, this, element);
            elementPieces.Add(piece);
        }
    }

    public void Update(float deltaTime)
    {
        CopyPieces();
        for (int i = 0; i < tempList.Count; i++)
        {
            tempList[i].Update(deltaTime);
        }
    }

    public void OnSlateDestroyed(Slot slot, SlotDestroyParams destroyParams)
    {
        CopyPieces();
        for (int i = 0; i < tempList.Count; i++)
        {
            tempList[i].OnSlateDestroyed(slot, destroyParams);
        }
    }

    public bool ContainsPosition(IntVector2 position)
    {
        for (int i = 0; i < elementPieces.Count; i++)
        {
            if (elementPieces[i].ContainsPosition(position))
            {
                return true;
            }
        }

        return false;
    }

    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef chipTypeDef)
    {
        if (chipTypeDef.chipType != ChipType.BurriedElement)
        {
            return false;
        }

        for (int i = 0; i < elementPieces.Count; i++)
        {
            if (elementPieces[i].IsCompatibleWithPickupGoal(slot, chipTypeDef))
            {
                return true;
            }
        }

        return false;
    }

    public void AddToGoalsAtStart(Match3Goals goals) =>
        goals.GetChipTypeCounter(BurriedElementPiece.Goal).countAtStart += elementPieces.Count;

    public void WobbleAll()
    {
        for (int i = 0; i < elementPieces.Count; i++)
        {
            elementPieces[i].Wobble(game.settings.chipWobbleSettings);
        }
    }

    public void Remove(BurriedElementPiece piece) => elementPieces.Remove(piece);

    private void CopyPieces()
    {
        tempList.Clear();
        tempList.AddRange(elementPieces);
    }
}
