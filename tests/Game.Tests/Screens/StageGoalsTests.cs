using Corvella.Engine;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>The goals that are shown before a stage.</summary>
public class StageGoalsTests
{
    [Fact]
    public void The_goals_shown_before_a_stage_are_those_that_its_boards_count()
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

    [Theory]
    [InlineData(ChipType.Chip, 2)]
    [InlineData(ChipType.MonsterBlocker, 1)]
    public void Only_plain_pieces_have_a_goal_of_their_own_for_each_colour(ChipType type, int count)
    {
        MultiLevelGoals goals = new();
        goals.GetOrCreateGoal(new GoalConfig { chipType = type, itemColor = ItemColor.Red });
        goals.GetOrCreateGoal(new GoalConfig { chipType = type, itemColor = ItemColor.Blue });
        Assert.Equal(count, goals.allGoals.Count);
    }
}
