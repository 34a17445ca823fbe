namespace VxMatch3;

/// <summary>
/// Decides when a generator drops the next gingerbread man of <see cref="ExtraFallingElements"/>: he replaces a man
/// with the same tag who has left the board.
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
            if (createdList[i].chipTag == chipTag)
            {
                count++;
            }
        }

        return count;
    }

    public int PickedUpChipsForTag(int chipTag)
    {
        int count = 0;
        for (int i = 0; i < pickedUpList.Count; i++)
        {
            if (pickedUpList[i].chipTag == chipTag)
            {
                count++;
            }
        }

        return count;
    }

    /// <summary>
    /// How many pieces the generator had made before its latest gingerbread man; -1 if it has made no man.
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
        if (setup == null || generatedFallingChips >= setup.fallingElementsList.Count)
        {
            return false;
        }

        int chipTag = slot.generatorSettings.chipTag;
        int menCollected = PickedUpChipsForTag(chipTag);
        int menReplaced = GeneratedFallingChipsForTag(chipTag);
        if (menReplaced >= menCollected)
        {
            return false;
        }

        ExtraFallingElements.ExtraFallingElement next = setup.fallingElementsList[generatedFallingChips];

        // The last man is one of these pieces.
        int chipsSinceLastMan = slot.createdChips - LastSlotCreatedChipsNum(slot);
        return slot.game.board.userMovesCount >= next.minMovesBeforeActive
            && chipsSinceLastMan >= next.minCreatedChipsBeforeReactivate;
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

    /// <summary>Where and when a gingerbread man was made.</summary>
    public readonly record struct FallingChipCreation(
        Slot slot,
        int userMovesCount,
        int slotCreatedChipsNum,
        int chipTag
    );

    /// <summary>A gingerbread man that has left the board.</summary>
    public readonly record struct FallingChipPickup(int chipTag);
}
