namespace VxMatch3;

/// <summary>Checks that a generator makes matching pieces, and that all gingerbread men can drop.</summary>
internal static class DropCheck
{
    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        bool hasMatchingPieces = level.slots.Exists(static cell =>
            cell.slotType == SlotType.PlayingSpace
            && cell.generatorSettings is { isGeneratorOn: true, generateOnlyBunnies: false }
        );
        return hasMatchingPieces
            ? FindMissingMen(level)
            : [new LevelFault(Part: null, "nothing that matches drops into the level: it has no generator for it")];
    }

    /// <summary>Finds men that can't drop. A generator only replaces men that have the generator's tag.</summary>
    private static IEnumerable<LevelFault> FindMissingMen(LevelDefinition level)
    {
        const string HowToDropMore =
            "'falling' of a generator counts them, and a first man with its 'tag' stands on the board";

        HashSet<int> tagsOnBoard = [];
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            if (cell.chipType == ChipType.FallingGingerbreadMan)
            {
                tagsOnBoard.Add(cell.chipTag);
            }
        }

        int possibleDrops = 0;
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            LevelDefinition.GeneratorSettings generator = cell.generatorSettings;
            if (generator.isGeneratorOn && tagsOnBoard.Contains(generator.chipTag))
            {
                possibleDrops += generator.maxFallingElementsToGenerate;
            }
        }

        List<ExtraFallingElements.ExtraFallingElement> men = level.extraFallingElements.fallingElementsList;
        foreach (ExtraFallingElements.ExtraFallingElement man in men.Skip(possibleDrops))
        {
            yield return new LevelFault(man, $"only {possibleDrops} gingerbread men can drop: {HowToDropMore}");
        }

        int moves = level.goals.movesCount + level.slots.Sum(static cell => cell.moreMovesCount);
        foreach (ExtraFallingElements.ExtraFallingElement man in men)
        {
            if (man.minMovesBeforeActive >= moves)
            {
                yield return new LevelFault(man, "this gingerbread man comes after the last move");
            }
        }
    }
}
