using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Journeys;

/// <summary>
/// Plays the shipped game from the first stage to the end. Figures that need many journeys are measured in the bench.
/// </summary>
public sealed class JourneyTests
{
    [Fact]
    public void A_player_who_never_pays_wins_every_stage_and_finishes_every_room_and_car()
    {
        Diary diary = Journey.PlayHeadless(seed: 1);

        Assert.Empty(diary.Complaints);
        Assert.True(
            diary.MostWinsForAPurchase <= 3,
            $"From one purchase to the next it took {diary.MostWinsForAPurchase} wins: 3 are the most that keep a player going."
        );
        Assert.Equal(
            Enum.GetValues<BoosterType>().Length + Enum.GetValues<PowerupType>().Length,
            diary.FirstOwned.Count
        );
        Assert.All(diary.FirstOwned, gift => Assert.InRange(gift.Value, 1, 15));

        using HeadlessHost host = new();
        List<Match3StagesDB.Stage> stages = Match3StagesDB.instance!.stages;
        Assert.True(
            diary.WinsWhenAllWasOwned >= stages.Count - 2,
            $"All furniture and cars were owned after {diary.WinsWhenAllWasOwned} of {stages.Count} wins: the last stars buy nothing."
        );
        Assert.All(stages.SelectMany(stage => stage.startMessages), line => Assert.Contains(line, diary.Heard));
        Assert.Contains($"That was the last level: you have won all {stages.Count} of them!", diary.Heard);
    }
}
