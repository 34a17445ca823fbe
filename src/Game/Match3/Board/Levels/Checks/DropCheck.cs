namespace VxMatch3;

/// <summary>
/// Refuses a level without a generator of matching pieces, as the player would soon have no move, and a level in which
/// some gingerbread men can't drop.
/// </summary>
internal static class DropCheck
{
    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        bool drops = level.slots.Exists(static cell =>
            cell
                is {
                    slotType: SlotType.PlayingSpace,
                    generatorSettings: { isGeneratorOn: true, generateOnlyBunnies: false }
                }
        );
        return drops
            ? FindMissingMen(level)
            : [new LevelFault(null, "nothing that matches drops into the level: it has no generator for it")];
    }

    /// <summary>Finds men that can't drop: a man only drops after another man with his tag has left.</summary>
    private static IEnumerable<LevelFault> FindMissingMen(LevelDefinition level)
    {
        HashSet<int> tags =
        [
            .. level
                .slots.Where(static cell => cell.chipType == ChipType.FallingGingerbreadMan)
                .Select(static cell => cell.chipTag),
        ];
        int possibleDrops = level
            .slots.Select(static cell => cell.generatorSettings)
            .Where(generator => generator.isGeneratorOn && tags.Contains(generator.chipTag))
            .Sum(static generator => generator.maxFallingElementsToGenerate);
        string tooMany =
            $"only {possibleDrops} gingerbread men can drop: 'falling' of a generator counts them, and a first man with its 'tag' stands on the board";
        int moves = level.goals.movesCount + level.slots.Sum(static cell => cell.moreMovesCount);
        List<ExtraFallingElements.ExtraFallingElement> men = level.extraFallingElements.fallingElementsList;
        return
        [
            .. men.Skip(possibleDrops).Select(man => new LevelFault(man, tooMany)),
            .. men.FindAll(man => man.minMovesBeforeActive >= moves)
                .Select(static man => new LevelFault(man, "this gingerbread man comes after the last move")),
        ];
    }
}
