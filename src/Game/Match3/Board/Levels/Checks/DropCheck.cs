namespace VxMatch3;

/// <summary>
/// Refuses a level in which nothing drops, so that the board would run empty under the player's hands, or fewer gingerbread
/// men than its goal counts.
/// </summary>
internal static class DropCheck
{
    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        bool drops = level.slots.Exists(static cell =>
            cell is { slotType: SlotType.PlayingSpace, generatorSettings.isGeneratorOn: true }
        );
        return drops
            ? FindMissingMen(level)
            : [new LevelFault(null, "nothing drops into the level: it has no generator")];
    }

    /// <summary>A man drops in only after another one of his tag has left.</summary>
    private static IEnumerable<LevelFault> FindMissingMen(LevelDefinition level)
    {
        HashSet<int> tags =
        [
            .. level
                .slots.Where(static cell => cell.chipType == ChipType.FallingGingerbreadMan)
                .Select(static cell => cell.chipTag),
        ];
        int most = level
            .slots.Select(static cell => cell.generatorSettings)
            .Where(generator => generator.isGeneratorOn && tags.Contains(generator.chipTag))
            .Sum(static generator => generator.maxFallingElementsToGenerate);
        foreach (
            (
                int i,
                ExtraFallingElements.ExtraFallingElement man
            ) in level.extraFallingElements.fallingElementsList.Index()
        )
        {
            if (i >= most)
            {
                yield return new LevelFault(
                    man,
                    $"only {most} gingerbread men can drop: that takes a generator with 'falling' and a first man on the board"
                );
            }
            else if (man.minMovesBeforeActive >= level.goals.movesCount)
            {
                yield return new LevelFault(man, "this gingerbread man comes after the last move");
            }
        }
    }
}
