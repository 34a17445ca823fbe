using Corvella.Engine;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>The goals that are shown before a stage.</summary>
public class StageGoalsTests
{
    [Fact]
    public void The_player_is_told_what_the_boards_will_count()
    {
        using HeadlessHost host = new();
        GameAssets.DefineIn(host.Assets);
        foreach (Match3StagesDB.Stage stage in Match3StagesDB.instance!.stages)
        {
            using HeadlessStage played = new(
                new Match3GameParams
                {
                    level = stage.levelReference.level,
                    levelsList = stage.multiLevelReference.ConvertAll(reference => reference.level!),
                }
            );
            IEnumerable<int> counted = played.stageState.goals.GetActiveGoals().Select(goal => goal.RemainingCount);
            Assert.Equal(
                $"{stage.levelReference.levelName} {string.Join(" ", counted)}",
                $"{stage.levelReference.levelName} {string.Join(" ", new PreGameDialog.StageGoalsConfig(stage).goals.Select(goal => goal.collectCount))}"
            );
        }
    }
}
