using System.Numerics;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>Areas, directions and points on the board.</summary>
public class GeometryTests : StageFixture
{
    public GeometryTests() => Start(TestLevels.Plain(6, 6));

    [Fact]
    public void A_bomb_in_the_corner_reaches_the_part_of_its_diamond_that_lies_on_the_board() =>
        Assert.Equal(
            [new(0, 0), new(0, 1), new(0, 2), new(1, 0), new(1, 1), new(2, 0)],
            game.GetBombArea(new IntVector2(0, 0), 2).Select(slot => slot.position)
        );

    [Theory]
    [InlineData(0, 11)]
    [InlineData(1, 27)]
    public void The_area_of_a_cross_has_each_cell_once(int radius, int cells)
    {
        List<Slot> cross = game.GetCross(new IntVector2(2, 2), radius);
        Assert.Equal(cells, cross.Count);
        Assert.Equal(cells, cross.Distinct().Count());
    }

    [Fact]
    public void Points_on_the_board_are_converted_to_their_cells()
    {
        Vector3 corner = game.bottomLeft;
        Assert.Equal(new Vector3(-2.5f, -2.5f, 0), corner);
        Assert.Equal(
            new IntVector2(1, 0),
            game.ClosestBoardPositionFromLocalPosition(corner + new Vector3(0.5f, 0, 0))
        );
        Assert.Equal(
            new IntVector2(2, 4),
            game.BoardPositionFromLocalPositionRound(corner + new Vector3(2.5f, 3.5f, 0)) // Halves go to even cells.
        );
        Assert.Equal(new IntVector2(0, -1), game.BoardPositionFromLocalPosition(corner + new Vector3(0.9f, -0.1f, 0)));
        Assert.Equal(new IntVector2(3, 5), game.ClosestBoardPositionFromLocalPosition(At(3, 5).localPositionOfCenter));
    }

    [Theory]
    [InlineData(1, 0, 4)]
    [InlineData(-1, 1, 1)]
    [InlineData(0, 1, 3)]
    [InlineData(0, -1, 2)]
    [InlineData(0, 0, 0)]
    public void The_distance_to_the_edge_of_the_board_is_counted_in_the_given_direction(int x, int y, int cells) =>
        Assert.Equal(cells, game.SlotsDistanceToEndOfBoard(new IntVector2(1, 2), new IntVector2(x, y)));

    [Fact]
    public void The_first_and_last_cell_in_a_direction_are_never_holes()
    {
        board.SetSlot(new IntVector2(0, 2), null);
        board.SetSlot(new IntVector2(5, 2), null);
        Assert.Equal(At(1, 2), game.FirstSlotOnDirection(new IntVector2(0, 2), IntVector2.right));
        Assert.Equal(At(4, 2), game.LastSlotOnDirection(At(1, 2), IntVector2.right));
        Assert.Equal(At(1, 2), game.LastSlotOnDirection(At(1, 2), IntVector2.zero));
        Assert.Null(game.FirstSlotOnDirection(new IntVector2(0, 2), IntVector2.zero));
    }

    [Fact]
    public void A_disco_ball_takes_the_commonest_colour_and_the_first_on_a_tie()
    {
        for (int i = 0; i < board.slots.Length; i++)
        {
            board.slots[i]!.chip!.itemColor = i % 2 == 0 ? ItemColor.Blue : ItemColor.Green;
        }

        Assert.Equal(ItemColor.Blue, game.BestItemColorForDiscoBomb(false));
        At(2, 0).chip!.itemColor = ItemColor.Green;
        Assert.Equal(ItemColor.Green, game.BestItemColorForDiscoBomb(false));
    }
}
