using Corvella.Economy;
using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>From the home screen into a level and back, with what the player's record says afterwards.</summary>
public sealed class LevelRoadTests : IDisposable
{
    private readonly MemoryFolder data = new();
    private PlayedScreens game;

    /// <summary>Begins behind the levels that teach by scripted moves.</summary>
    public LevelRoadTests()
    {
        game = new PlayedScreens(data);
        Match3StagesDB.instance!.stagesPassed = 15;
        Restart();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_won_level_pays_and_opens_the_next_one()
    {
        (long coins, long stars) = (game.Coins, game.Stars);
        MakeLevelShort();
        Assert.Equal("MainMenuMusic", game.Music);
        StartLevel();
        Assert.Equal("GameMusic", game.Music);
        game.Board.initParams!.isAIPlayer = true;
        game.Until("the level is won", () => game.Top == "Win");
        long won = game.Coins - coins;
        Assert.True(won >= 50, $"{won} coins");
        Assert.Equal(stars + 1, game.Stars);

        game.Press("Tap to continue");
        Assert.Equal(("Home", "MainMenuMusic"), (game.Top, game.Music));
        Restart();
        Assert.Equal((coins + won, stars + 1), (game.Coins, game.Stars));
        Assert.Equal(5, EnergyManager.instance.ownedPlayCoins);
        game.Press("Level 17");
        Assert.Equal("PreGame", game.Top);
    }

    [Fact]
    public void Closing_the_window_during_the_celebration_loses_nothing()
    {
        (long coins, long stars) = (game.Coins, game.Stars);
        MakeLevelShort();
        StartLevel();
        game.Board.initParams!.isAIPlayer = true;
        game.Until("the stage is passed", () => Match3StagesDB.instance!.passedStages == 16);
        Restart();
        Assert.Equal((coins + 50, stars + 1), (game.Coins, game.Stars));
    }

    [Fact]
    public void A_lost_level_costs_a_life_and_can_be_tried_again()
    {
        Match3StagesDB.instance!.currentStage.levelReference.level!.goals.movesCount = 1;
        StartLevel();
        MakeAMove();
        game.Until("more moves are offered", () => game.Top == "OutOfMovesDialog");
        game.PressBack();

        Assert.Equal("PreGame", game.Top);
        Assert.Equal(4, EnergyManager.instance.ownedPlayCoins);
        game.Press("Try again");
        Assert.Equal("GameScreen", game.Top);
        Assert.Equal(2, Match3StagesDB.instance!.currentStage.timesPlayed);
    }

    [Fact]
    public void A_board_without_any_move_left_costs_no_life()
    {
        StartLevel();
        MakeAMove();
        game.Board.OnBoardStuck(new GameCompleteParams { game = game.Board.stageState.currentGameProgress!.game });
        game.Until("the level can be tried again", () => game.Top == "PreGame");
        Assert.Equal(5, EnergyManager.instance.ownedPlayCoins);
    }

    [Fact]
    public void Leaving_before_the_first_move_costs_nothing()
    {
        PlayerInventory.instance.SetOwned(BoosterType.BombBooster, 2);
        game.Press("Level 16");
        game.Press("board/bomb");
        game.Press("Play");
        WaitForBoard();
        Assert.Equal(4, EnergyManager.instance.ownedPlayCoins);
        game.PressBack();

        Assert.Equal("Home", game.Top);
        Assert.Equal(5, EnergyManager.instance.ownedPlayCoins);
        Assert.Equal(2, PlayerInventory.instance.OwnedCount(BoosterType.BombBooster));
        Assert.Equal(0, Match3StagesDB.instance!.currentStage.timesPlayed);
    }

    [Fact]
    public void Chosen_boosters_are_used_up_when_play_begins()
    {
        PlayerInventory inventory = PlayerInventory.instance;
        inventory.SetOwned(BoosterType.BombBooster, 2);
        inventory.SetOwned(BoosterType.DiscoBooster, 1);
        game.Press("Level 16");
        game.Press("board/bomb");
        game.Press("Play");
        WaitForBoard();
        Assert.Equal(
            (1, 1, 1, 0),
            (
                inventory.OwnedCount(BoosterType.BombBooster),
                inventory.UsedCount(BoosterType.BombBooster),
                inventory.OwnedCount(BoosterType.DiscoBooster),
                inventory.UsedCount(BoosterType.DiscoBooster)
            )
        );
    }

    [Fact]
    public void Without_a_life_no_level_starts()
    {
        EnergyManager.instance.ownedPlayCoins = 0;
        game.Press("Level 16");
        game.Press("Play");
        Assert.Equal("Dialog", game.Top);
        game.PressBack();
        Assert.Equal("Home", game.Top);
    }

    [Fact]
    public void A_stage_without_a_playable_level_costs_no_life()
    {
        Match3StagesDB.instance!.currentStage.levelReference.levelName = "left out";
        game.Press("Level 16");
        game.Press("Play");
        Assert.Equal("Dialog", game.Top);
        game.Press("OK");
        Assert.Equal("Home", game.Top);
        Assert.Equal(5, EnergyManager.instance.ownedPlayCoins);
    }

    private void StartLevel()
    {
        game.Press("Level 16");
        game.Press("Play");
        WaitForBoard();
    }

    private static void MakeLevelShort()
    {
        GoalsDefinition goals = Match3StagesDB.instance!.currentStage.levelReference.level!.goals;
        goals.movesCount = 5;
        goals.goals[0].collectCount = 1;
    }

    private void WaitForBoard() =>
        game.Until("the board can be played", () => game.Board.stageState.currentGameProgress is not null);

    private void MakeAMove()
    {
        game.Board.initParams!.isAIPlayer = true;
        game.Until("a move is made", () => game.Board.stageState.userMovesCount > 0);
        game.Board.initParams!.isAIPlayer = false;
    }

    /// <summary>Ends the game and starts it anew from its save files.</summary>
    private void Restart()
    {
        game.Dispose();
        game = new PlayedScreens(data);
    }
}
