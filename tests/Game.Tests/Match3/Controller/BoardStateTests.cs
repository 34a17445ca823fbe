using Corvella.Engine;
using VxMatch3;
using ChipSetting = VxMatch3.LevelDefinition.ChipGenerationSettings.ChipSetting;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>The board's small records: positions, counts of matches and weighted draws.</summary>
public sealed class BoardStateTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly Match3Board board = new();

    public BoardStateTests() => board.Init(new IntVector2(4, 3));

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(-1, 0, 1)]
    [InlineData(4, 0, 1)]
    [InlineData(0, 3, 1)]
    [InlineData(6, -1, 3)]
    [InlineData(3, 2, 0)]
    public void The_board_knows_how_far_outside_a_position_is(int x, int y, int distance)
    {
        IntVector2 position = new(x, y);
        Assert.Equal(distance, board.DistanceOutsideBoard(position));
        Assert.Equal(distance == 0, board.IsInBoard(position));
        Assert.Null(board.GetSlot(position));
    }

    [Fact]
    public void Matches_are_counted_separately_for_each_move()
    {
        board.AddMatch();
        board.AddMatch();
        Assert.Equal(2, board.currentMoveMatches);
        board.userMovesCount++;
        board.AddMatch();
        Assert.Equal(1, board.currentMoveMatches);
    }

    [Fact]
    public void Colours_are_drawn_as_often_as_their_weight_says_and_never_without_weight()
    {
        board.generationSettings.chipSettings.AddRange([
            new ChipSetting
            {
                chipType = ChipType.Chip,
                itemColor = ItemColor.Red,
                weight = 3,
            },
            new ChipSetting
            {
                chipType = ChipType.Chip,
                itemColor = ItemColor.Gray,
                weight = 0,
            },
            new ChipSetting
            {
                chipType = ChipType.Chip,
                itemColor = ItemColor.Blue,
                weight = 1,
            },
        ]);
        ILookup<ItemColor, ItemColor> drawn = Enumerable
            .Range(0, 4000)
            .Select(_ => board.RandomColor(ItemColor.Unknown))
            .ToLookup(color => color);
        Assert.InRange(drawn[ItemColor.Red].Count(), 2800, 3200);
        Assert.Empty(drawn[ItemColor.Gray]);
        Assert.InRange(drawn[ItemColor.Blue].Count(), 800, 1200);
    }

    [Fact]
    public void A_generator_uses_its_own_table_as_often_as_its_weight_says()
    {
        GeneratorSlotSettings settings = new()
        {
            weight = 30,
            hasIce = true,
            iceLevel = 2,
        };
        settings.chipSettings.Add(new ChipSetting { chipType = ChipType.BunnyChip, weight = 1 });
        ChipCreateParams[] drawn = [.. Enumerable.Range(0, 3000).Select(_ => board.RandomChip(settings))];

        Assert.InRange(drawn.Count(chip => chip.chipType == ChipType.BunnyChip), 800, 1060);
        Assert.All(drawn, chip => Assert.Equal(chip.chipType == ChipType.BunnyChip, chip.hasIce));
        Assert.Equal(ChipType.Unknown, board.RandomChip(new GeneratorSlotSettings { weight = 100 }).chipType);
    }
}
