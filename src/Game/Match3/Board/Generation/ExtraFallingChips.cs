namespace VxMatch3;

/// <summary>
/// Counts the falling pickups made and collected on one board, and decides when a generator may make the next.
/// </summary>
public sealed class ExtraFallingChips
{
    public ExtraFallingElements? setup;
    public readonly List<FallingChipCreation> createdList = [];
    public readonly List<FallingChipPickup> pickedUpList = [];

    public int generatedFallingChips => createdList.Count;

    public void Init(ExtraFallingElements extraFallingElements) => setup = extraFallingElements;

    public int GeneratedFallingChipsForTag(int chipTag)
    {
        int count = 0;
        for (int i = 0; i < createdList.Count; i++)
        {
            count += createdList[i].chipTag == chipTag ? 1 : 0;
        }

        return count;
    }

    public int PickedUpChipsForTag(int chipTag)
    {
        int count = 0;
        for (int i = 0; i < pickedUpList.Count; i++)
        {
            count += pickedUpList[i].chipTag == chipTag ? 1 : 0;
        }

        return count;
    }

    /// <summary>
    /// How many pieces the cell had made when it made its latest extra pickup; -1 if it has made none.
    /// </summary>
    public int LastSlotCreatedChipsNum(Slot slot)
    {
        int last = -1;
        for (int i = 0; i < createdList.Count; i++)
        {
            if (createdList[i].slot == slot)
            {
                last = Math.Max(last, createdList[i].slotCreatedChipsNum);
            }
        }

        return last;
    }

    public bool ShouldGenerateExtraFallingChip(Slot slot)
    {
        int chipTag = slot.generatorSettings.chipTag;
        if (
            setup == null
            || PickedUpChipsForTag(chipTag) <= GeneratedFallingChipsForTag(chipTag)
            || generatedFallingChips >= setup.fallingElementsList.Count
        )
        {
            return false;
        }

        ExtraFallingElements.ExtraFallingElement next = setup.fallingElementsList[generatedFallingChips];
        return slot.game.board.userMovesCount >= next.minMovesBeforeActive
            && slot.createdChips - LastSlotCreatedChipsNum(slot) >= next.minCreatedChipsBeforeReactivate;
    }

    public void OnExtraFallingChipGenerated(Slot slot) =>
        createdList.Add(
            new FallingChipCreation(
                slot,
                slot.game.board.userMovesCount,
                slot.createdChips,
                slot.generatorSettings.chipTag
            )
        );

    public void OnFallingElementPickup(Chip chip) => pickedUpList.Add(new FallingChipPickup(chip.chipTag));

    /// <summary>Where and when a falling piece was made.</summary>
    public readonly record struct FallingChipCreation(
        Slot slot,
        int userMovesCount,
        int slotCreatedChipsNum,
        int chipTag
    );

    /// <summary>A falling piece that has been collected.</summary>
    public readonly record struct FallingChipPickup(int chipTag);
}
