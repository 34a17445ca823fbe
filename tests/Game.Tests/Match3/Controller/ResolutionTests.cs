using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>What a match does: its powerup, and the hits beside it.</summary>
public class ResolutionTests : StageFixture
{
    [Fact]
    public void The_powerup_of_a_match_appears_in_the_cell_of_the_moved_piece()
    {
        StartWithoutGenerators(
            """
            level: four-in-a-row
            moves: 20
            goal: Chip Gray 100
            colors: 5

            board:
            ygbpy
            gbryg
            rrgrb
            bpygb
            """
        );
        Assert.True(Swap(2, 2, 2, 1));
        Settle();
        // The rocket stands in the swiped cell; no generator refills the board.
        Assert.Equal(ChipType.VerticalRocket, TypeAt(2, 1));
        Assert.Equal(1, board.gameStats.powerupsCreatedFromUser);
    }

    [Fact]
    public void A_match_still_knows_its_cells_after_later_searches()
    {
        StartWithoutGenerators("level: kept\nmoves: 20\ngoal: Chip Gray 100\n\nboard:\nBgbpy\nrrgpb");
        Witness witness = new();
        At(0, 0).AddComponent(witness);
        At(2, 0).chip!.itemColor = ItemColor.Red;
        Run(2);
        foreach (Slot cell in (Slot[])[At(2, 0), At(3, 0), At(4, 0)])
        {
            cell.chip!.itemColor = ItemColor.Yellow;
        }

        Run(1);
        Assert.Equal([0, 1, 2], witness.First!.matchIsland!.allSlots.Select(cell => cell.position.x).Order());
    }

    [Fact]
    public void Flowers_that_must_take_part_in_a_reshuffle_stay_on_pieces_of_their_colour()
    {
        StartWithoutGenerators(
            "level: beds\nmoves: 20\ngoal: Chip Gray 100\ncolors: 4\n\nboard:\nrgbyr--\nbyrgb--\nrgbyr--\nbyrgB-r"
        );
        Chip[] pieces = [.. board.slots.Select(cell => cell?.chip).OfType<Chip>().Where(chip => !chip.isPowerup)];
        Chip[] flowered = [.. pieces.Where(chip => chip.slot!.position.x < 5)];
        Array.ForEach(flowered, chip => chip.AttachGrowingElement(null));
        ItemColor[] before = [.. flowered.Select(chip => chip.itemColor)];
        game.ShuffleBoard();
        game.UpdateBoardShuffle();
        Assert.NotEqual(before, flowered.Select(chip => chip.itemColor));

        // Each colour has as many flowers as before, or fewer if it has too few pieces.
        Assert.All(
            pieces.GroupBy(chip => chip.itemColor),
            alike =>
                Assert.Equal(
                    Math.Min(alike.Count(), before.Count(color => color == alike.Key)),
                    alike.Count(chip => chip.hasGrowingElement)
                )
        );
    }

    [Fact]
    public void The_powerup_of_a_match_far_from_the_swap_appears_in_that_match()
    {
        StartWithoutGenerators(
            """
            level: two-matches
            moves: 20
            goal: Chip Gray 100
            colors: 5

            board:
            gbygby
            ypgbpg
            pgypyb
            """
        );
        // Four blue pieces match in the lower row, while the player swaps pieces elsewhere.
        for (int x = 2; x < 6; x++)
        {
            At(x, 0).chip!.itemColor = ItemColor.Blue;
        }

        Matches matches = board.findMatchesOutside.FindAllMatches();
        SwapParams swap = new() { startPosition = new IntVector2(0, 2), swipeToPosition = new IntVector2(1, 2) };
        game.ProcessMatches(matches, swap);
        Settle();
        Assert.Equal(ChipType.Chip, TypeAt(0, 2));
        Assert.Equal(1, Count(ChipType.VerticalRocket));
        Assert.Contains(Enumerable.Range(2, 4), x => At(x, 0).chip?.chipType == ChipType.VerticalRocket);
    }

    [Fact]
    public void A_box_beside_two_cells_of_a_match_takes_one_hit()
    {
        Start(
            """
            level: a-box-in-the-corner
            moves: 20
            goal: Box all
            colors: 5

            board:
            ygbpy
            gbpyg
            rrgrb
            bprgb
            gyrpg

            box:
            .....
            .....
            .....
            .3...
            .....
            """
        );
        Assert.True(Swap(3, 2, 2, 2));
        Settle();
        Assert.Equal(2, At(1, 1).totalBlockerLevel);
    }

    [Fact]
    public void A_matched_piece_in_a_chain_neither_hits_its_neighbours_nor_gets_carpet()
    {
        Start(
            """
            level: one-link
            moves: 20
            goal: Box all
            colors: 5

            board:
            ygbpy
            gbpyg
            rrgrb
            bpygb
            gybpg

            chain:
            .....
            .....
            .1...
            .....
            .....

            box:
            .....
            .....
            .....
            21...
            .....

            carpet:
            .....
            .....
            x....
            .....
            .....
            """
        );

        Assert.True(Swap(3, 2, 2, 2));
        Settle();

        Assert.Equal((1, 1), (At(0, 1).totalBlockerLevel, At(1, 1).totalBlockerLevel));
        Assert.Equal((0, false, true), (At(1, 2).totalBlockerLevel, At(1, 2).hasCarpet, At(2, 2).hasCarpet));
    }

    /// <summary>Records the first hit on its cell.</summary>
    private sealed class Witness : SlotComponent
    {
        public SlotDestroyParams? First { get; private set; }

        public override SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams destroyParams)
        {
            First ??= destroyParams;
            return default;
        }
    }
}
