using VxMatch3;

namespace Corvella.Game.Tests.Match3.Search;

/// <summary>How a board is dealt and reshuffled.</summary>
public class PopulationTests : StageFixture
{
    [Theory]
    [InlineData(9, 9, 4)]
    [InlineData(9, 9, 6)]
    [InlineData(5, 4, 5)]
    public void A_board_starts_with_moves_and_without_a_ready_match(int width, int height, int colors)
    {
        LevelDefinition level = TestLevels.Plain(width, height);
        level.numChips = colors;
        level.GetSlot(new IntVector2(2, 2))!.chipType = ChipType.Chip;
        level.GetSlot(new IntVector2(2, 2))!.itemColor = ItemColor.Blue;
        for (int seed = 1; seed <= 30; seed++)
        {
            using HeadlessStage fresh = new(
                new Match3GameParams
                {
                    level = level,
                    setRandomSeed = true,
                    randomSeed = seed,
                }
            );
            Match3Board start = fresh.game.board;
            Assert.Equal(0, start.findMatches.FindAllMatches().MatchesCount);
            start.potentialMatches.FindPotentialMatches(fresh.game);
            Assert.NotEqual(0, start.potentialMatches.MatchesCount);
            Assert.Equal(ItemColor.Blue, start.GetSlot(new IntVector2(2, 2))!.chip!.itemColor);
        }
    }

    [Fact]
    public void The_random_seed_of_the_game_decides_how_a_board_is_dealt()
    {
        Assert.Equal(Deal(7), Deal(7));
        Assert.NotEqual(Deal(7), Deal(8));
    }

    [Fact]
    public void A_level_without_colours_is_filled_with_three()
    {
        LevelDefinition level = TestLevels.Plain();
        level.numChips = 0;
        level.generationSettings.chipSettings.Add(new() { chipType = ChipType.Bomb, weight = 1 });
        Start(level);
        Assert.Equal(3, board.sortedSlotsUpdateList.Select(slot => slot.chip!.itemColor).Distinct().Count());
    }

    [Fact]
    public void A_reshuffle_brings_moves_and_leaves_flowers_and_powerups_alone()
    {
        StartWithoutGenerators(
            """
            level: stuck
            moves: 20
            goal: Chip Red 10
            colors: 4

            board:
            rgbyrg
            byrgby
            rgbyrg
            byrgby
            """
        );
        Chip flower = At(1, 1).chip!;
        flower.AttachGrowingElement(null);
        ItemColor[] before = [.. board.sortedSlotsUpdateList.Select(slot => slot.chip!.itemColor)];
        game.ShuffleBoard();
        Settle();
        Assert.NotEqual(0, board.potentialMatches.MatchesCount);
        Assert.Equal(0, board.currentMatchesCount);
        Assert.NotEqual(before, board.sortedSlotsUpdateList.Select(slot => slot.chip!.itemColor));
        Assert.True(flower.hasGrowingElement);
        Assert.Same(flower, At(1, 1).chip);
    }

    private string Deal(int seed)
    {
        host.Random.Seed = seed;
        using HeadlessStage fresh = new(new Match3GameParams { level = TestLevels.Plain() });
        return string.Join(' ', fresh.game.board.sortedSlotsUpdateList.Select(slot => slot.chip!.itemColor));
    }
}
