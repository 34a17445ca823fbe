namespace VxMatch3;

/// <summary>Refuses a level in which nothing drops: the board would run empty under the player's hands.</summary>
internal static class DropCheck
{
    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        bool drops = level.slots.Exists(static cell =>
            cell is { slotType: SlotType.PlayingSpace, generatorSettings.isGeneratorOn: true }
        );
        return drops ? [] : [new LevelFault(null, "nothing drops into the level: it has no generator")];
    }
}
