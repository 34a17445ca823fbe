using Corvella.Framework;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>The events that a stage sends for analytics.</summary>
public class ReportTests : StageFixture
{
    private readonly List<object> reports = [];

    public ReportTests()
    {
        VxNotificationCenter.EventDispatcher listener = new();
        listener.AssignListener(typeof(Analytics.StageStartedEvent), reports.Add);
        listener.AssignListener(typeof(Analytics.StageCompletedEvent), reports.Add);
        listener.AssignListener(typeof(Analytics.StageFailedEvent), reports.Add);
        listener.AssignListener(typeof(Analytics.BoosterUsedEvent), reports.Add);
        VxNotificationCenter.instance!.AddEventDispatcher(listener);
    }

    [Fact]
    public void Each_booster_that_starts_on_the_board_is_reported()
    {
        BoosterConfig[] boosters = [new(), new() { boosterType = BoosterType.DiscoBooster }];
        Start(TestLevels.Plain(), new Match3GameParams { activeBoosters = [.. boosters] });

        Run(3);
        Assert.Equal((1, 1), (Count(ChipType.Bomb), Count(ChipType.DiscoBall)));
        Assert.Equal(boosters, reports.Cast<Analytics.BoosterUsedEvent>().Select(report => report.booster));
        Assert.All(reports, report => Assert.Same(stage.stageState, ((Analytics.BoosterUsedEvent)report).stageState));
    }

    [Fact]
    public void A_loss_is_reported_only_after_a_move()
    {
        GameAssets.DefineIn(host.Assets);
        Match3StagesDB.Stage first = Match3StagesDB.instance!.stages[0];
        Start(TestLevels.Plain());
        GameCompleteParams lost = new() { stageState = stage.stageState };

        first.OnGameStarted(new GameStartedParams { stageState = stage.stageState });
        first.OnGameComplete(lost);
        Assert.IsType<Analytics.StageStartedEvent>(Assert.Single(reports));
        Assert.Equal(0, first.timesPlayed);

        board.userMovesCount = 1;
        first.OnGameComplete(lost);
        Assert.IsType<Analytics.StageFailedEvent>(reports[^1]);
        Assert.Equal(2, reports.Count);
    }
}
