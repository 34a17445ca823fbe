using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>The saved progress along the stages.</summary>
public sealed class StageProgressTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly Match3StagesDB stages;

    public StageProgressTests()
    {
        host.Assets.Put(
            typeof(Match3StagesDB).FullName!,
            new Match3StagesDB { stages = [.. Enumerable.Range(0, 9).Select(static _ => new Match3StagesDB.Stage())] }
        );
        stages = Match3StagesDB.instance!;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_log_names_the_list_of_stages_even_if_no_experiment_chooses_one() =>
        Assert.Contains(
            host.Log.Recent,
            static entry => entry.Text == "Loading singleton from VxMatch3.Match3StagesDB"
        );

    /// <param name="games">
    /// The games in the order of play: the index of the stage, and "w" for won or "l" for lost.
    /// </param>
    /// <param name="passed">The saved progress.</param>
    /// <param name="inRow">The win streak, which is counted up to four.</param>
    [Theory]
    [InlineData("0w 1w", 2, 2)]
    [InlineData("0w 1w 0w", 2, 2)]
    [InlineData("0w 1l", 1, 0)]
    [InlineData("0w 3w", 1, 1)]
    [InlineData("0w 1l 1w 2w", 3, 2)]
    [InlineData("0w 1w 2w 3w 4w 5w", 6, 4)]
    public void Only_the_first_win_of_the_next_stage_advances_the_saved_progress(string games, int passed, int inRow)
    {
        foreach (string game in games.Split(' '))
        {
            Match3StagesDB.Stage stage = stages.stages[game[0] - '0'];
            stage.OnGameStarted(new GameStartedParams());
            stage.OnGameComplete(new GameCompleteParams { isWin = game[1] == 'w' });
        }

        stages.ReloadModel();
        Assert.Equal((passed, inRow), (stages.passedStages, stages.PassedStagesInRow(0)));
    }

    [Fact]
    public void Stage_progress_is_read_from_a_cloud_snapshot_and_loaded_after_a_sync_conflict()
    {
        stages.stagesPassed = 2;
        Match3Stages theirs = new() { passedStages = 7 };
        CloudSyncData snapshot = new()
        {
            files =
            {
                new() { key = "st.bytes", data = ProtoIO.SerializeToByte64(theirs) },
            },
        };
        Assert.Equal((7, 2), (stages.ModelFromData(snapshot).passedStages, stages.ModelFromData(null).passedStages));

        ProtoIO.SaveToFileCS("st.bytes", theirs);
        FileIOChanges.instance.OnMessage("MessageConflictResolved");
        Assert.Equal(7, stages.passedStages);
    }
}
