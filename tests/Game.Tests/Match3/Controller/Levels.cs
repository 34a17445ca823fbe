using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>Small boards for tests, drawn by hand.</summary>
internal static class Levels
{
    /// <summary>A board of plain cells that fills itself from its upper row.</summary>
    public static LevelDefinition Plain(int width = 9, int height = 9, int moves = 25)
    {
        LevelDefinition level = new() { name = "plain" };
        level.size.width = width;
        level.size.height = height;
        level.goals.movesCount = moves;
        level.EnsureSizeAndInit();
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            cell.slotType = SlotType.PlayingSpace;
            cell.generatorSettings.isGeneratorOn = cell.position.y == height - 1;
        }
        return level;
    }

    public static LevelDefinition WithGoal(this LevelDefinition level, ChipType type, ItemColor color, int count)
    {
        level.goals.goals.Add(
            new GoalConfig
            {
                chipType = type,
                itemColor = color,
                collectCount = count,
            }
        );
        return level;
    }
}
