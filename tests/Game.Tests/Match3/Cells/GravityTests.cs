using VxMatch3;
using MoveType = VxMatch3.Slot.MoveToSlotType;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>Where pieces can go from a cell: down, aside, over gaps and through portals.</summary>
public class GravityTests : BoardFixture
{
    [Fact]
    public void Pieces_fall_straight_down_if_they_can_and_else_slide_to_both_sides()
    {
        Lay("...", "...");
        Assert.Equal(
            [new(MoveType.Gravity, At(1, 0)), new(MoveType.Sandflow, At(0, 0)), new(MoveType.Sandflow, At(2, 0))],
            At(1, 1).allMoveToSlots
        );
    }

    [Fact]
    public void A_piece_above_a_wall_slides_only_through_the_cells_beside_it()
    {
        Lay("-..", "...");
        Wall(At(1, 1), IntVector2.down);
        Assert.Equal([new(MoveType.Sandflow, At(2, 0))], At(1, 1).allMoveToSlots);
    }

    [Fact]
    public void A_list_of_the_ways_out_of_a_cell_stays_as_it_is_when_the_next_list_is_made()
    {
        Lay("...", "...");
        List<Slot.MoveToSlot> before = At(1, 1).allMoveToSlots;
        Wall(At(1, 1), IntVector2.down);
        Assert.NotEqual(before, At(1, 1).allMoveToSlots);
    }

    [Fact]
    public void Pieces_slide_diagonally_between_two_holes()
    {
        Lay("-.", ".-");
        Assert.Equal([new(MoveType.Sandflow, At(0, 0))], At(1, 1).allMoveToSlots);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_piece_doesnt_slide_into_a_cell_that_is_filled_from_above(bool isFedFromAbove, bool slides)
    {
        Lay("..", "..");
        Link();
        Put(At(0, 0));
        Chip chip = Put(At(0, 1));
        if (isFedFromAbove)
        {
            At(1, 1).canGenerateChip = true;
        }

        At(0, 1).ApplySlotGravity();

        Assert.Equal(slides, At(1, 0).chip == chip);
    }

    [Fact]
    public void Pieces_jump_only_over_gaps()
    {
        Lay("..", ".-", "..");
        Assert.Equal([At(1, 0)], At(1, 2).gravity.FindSlotsToWhichCanJumpTo(At(1, 2), game));
        Assert.Empty(At(0, 2).gravity.FindSlotsToWhichCanJumpTo(At(0, 2), game));
    }

    [Fact]
    public void A_portal_is_closed_by_a_wall_over_its_exit()
    {
        Lay(".", "-", ".", ".");
        At(0, 0).portalDestinationSlots.Add(At(0, 3));
        Assert.Equal([new(MoveType.Portal, At(0, 3))], At(0, 0).allMoveToSlots);
        Wall(At(0, 3), IntVector2.up);
        Assert.Empty(At(0, 0).allMoveToSlots);
    }

    [Fact]
    public void The_distance_to_the_end_of_a_fall_is_counted_and_a_loop_of_portals_is_reported()
    {
        Lay(".", ".", ".");
        At(0, 2).SetMaxDistanceToEnd(0);
        Assert.Equal([1, 2, 3], game.board.slots.Select(slot => slot!.maxDistanceToEnd));

        Lay(".", ".", ".");
        At(0, 0).portalDestinationSlots.Add(At(0, 2));
        At(0, 2).SetMaxDistanceToEnd(0);
        Assert.Contains(host.Log.Recent, line => line.Text == "LOOP DETECTED");
    }

    [Theory]
    [InlineData(31, true)]
    [InlineData(32, false)]
    public void A_cell_finds_the_generator_above_it_up_to_31_cells_away(int distance, bool isSeen)
    {
        Lay(["x", .. Enumerable.Repeat(".", distance)]);
        Link();
        Assert.Equal(isSeen, At(0, 0).isReacheableByGeneratorOrChip);
    }
}
