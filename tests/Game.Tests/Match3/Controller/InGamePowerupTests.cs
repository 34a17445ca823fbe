using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>When the player can take a hammer, and how its use is counted.</summary>
public sealed class InGamePowerupTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly PowerupsDB.PowerupDefinition hammer;

    public InGamePowerupTests() => hammer = new() { ownedCount = 1 };

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("play", true)]
    [InlineData("entrance", false)]
    [InlineData("lesson", false)]
    [InlineData("reshuffle", false)]
    [InlineData("another hammer", false)]
    [InlineData("end", false)]
    public void A_hammer_can_be_taken_only_while_the_player_may_move(string moment, bool isTaken)
    {
        string lesson = moment == "lesson" ? "tutorial: 3,0 to 2,0 matching 0,0 1,0" : "";
        using HeadlessStage stage = Start(
            TestLevels.Read($"level: l\nmoves: 9\ngoal: Chip Red 99\n{lesson}\n\nboard:\nygbpy\ngbpyg\nrrgrb")
        );
        Match3Board board = stage.game.board;
        stage.game.gameStarted = moment != "entrance";
        board.isShufflingBoard = moment == "reshuffle";
        board.powerupAnimationsInProgress = moment == "another hammer" ? 1 : 0;
        board.isGameEnded = moment == "end";

        stage.game.Callback_ShowActivatePowerup(hammer);

        Assert.Equal(isTaken, board.isPowerupSelectionActive);
    }

    [Fact]
    public void No_hint_disturbs_a_player_who_aims_a_hammer()
    {
        using HeadlessStage stage = Start(TestLevels.Plain().WithGoal(ChipType.Chip, ItemColor.Red, 99));
        stage.Play(maxSeconds: 8);
        Assert.True(stage.game.showMatchAction.isAlive);

        stage.game.Callback_ShowActivatePowerup(hammer);
        Assert.False(stage.game.showMatchAction.isAlive);
        stage.Play(maxSeconds: 8);
        Assert.False(stage.game.showMatchAction.isAlive);
    }

    [Theory]
    [InlineData(PowerupType.Hammer, true, 1, 0)]
    [InlineData(PowerupType.PowerHammer, true, 0, 1)]
    [InlineData(PowerupType.Hammer, false, 0, 0)]
    public void Only_a_hammer_that_hits_is_counted_as_used(PowerupType type, bool isUsed, int hammers, int powerHammers)
    {
        using HeadlessStage stage = Start(TestLevels.Plain().WithGoal(ChipType.Chip, ItemColor.Red, 99));
        hammer.type = type;
        hammer.ownedCount = 1; // Each type is counted separately.
        stage.game.Callback_ShowActivatePowerup(hammer);
        stage.game.Callback_OnPlacePowerup(
            new()
            {
                initArguments = new() { powerup = hammer },
                isSuccess = isUsed,
                targetSlot = stage.game.GetSlot(IntVector2.zero),
            }
        );

        Assert.False(stage.game.board.isPowerupSelectionActive);
        Assert.Equal((hammers, powerHammers), (stage.stageState.hammersUsed, stage.stageState.powerHammersUsed));
        Assert.Equal(isUsed ? 1 : 0, hammer.usedCount);
    }

    private static HeadlessStage Start(LevelDefinition level)
    {
        HeadlessStage stage = new(new Match3GameParams { level = level });
        stage.Play(maxSeconds: 1);
        return stage;
    }
}
