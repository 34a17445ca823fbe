using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>Checks cells during whole games.</summary>
public class CellsInPlayTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Cells_and_pieces_stay_consistent_through_a_whole_game(int seed)
    {
        using HeadlessHost host = new();
        LevelDefinition level = new()
        {
            size = new() { width = 9, height = 9 },
            numChips = 5,
        };
        level.EnsureSizeAndInit();
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            cell.slotType = SlotType.PlayingSpace;
            cell.generatorSettings.isGeneratorOn = cell.position.y == 8;
        }

        level.goals.movesCount = 25;
        level.goals.goals.Add(
            new GoalConfig
            {
                chipType = ChipType.Chip,
                itemColor = ItemColor.Red,
                collectCount = 500,
            }
        );
        using HeadlessStage stage = new(
            new Match3GameParams
            {
                level = level,
                setRandomSeed = true,
                randomSeed = seed,
            }
        );
        List<string> faults = [];
        for (int i = 0; i < 60 * 200 && stage.result == null; i++)
        {
            stage.Step();
            if (stage.game.board.isBoardSettled && stage.result == null)
            {
                BoardAudit.FindFaults(stage.game, faults);
                Assert.Empty(faults);
                stage.game.aiPlayer.FindBestMove();
            }
        }

        Assert.True(stage.game.board.userMovesCount >= 25, $"only {stage.game.board.userMovesCount} moves");
    }
}
