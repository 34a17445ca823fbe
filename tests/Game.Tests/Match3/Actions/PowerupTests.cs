using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>
/// Which cells each powerup hits, alone and mixed. B is a bomb, H and V are rockets, D is a disco ball, and S a
/// missile.
/// </summary>
public sealed class PowerupTests
{
    private static readonly string[] Plain =
    [
        ".......",
        ".......",
        ".......",
        ".......",
        ".......",
        ".......",
        ".......",
    ];

    public static TheoryData<char, string[]> Taps =>
        new()
        {
            { 'B', [".......", "...x...", "..xxx..", ".xxxxx.", "..xxx..", "...x...", "......."] },
            { 'H', [".......", ".......", ".......", "xxxxxxx", ".......", ".......", "......."] },
            { 'V', ["...x...", "...x...", "...x...", "...x...", "...x...", "...x...", "...x..."] },
            { 'D', Plain },
        };

    /// <summary>The first powerup is dragged from the left onto the second, in the middle of the board.</summary>
    public static TheoryData<string, string[]> Mixes =>
        new()
        {
            { "BB", ["xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx"] },
            { "DD", ["xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx", "xxxxxxx"] },
            { "HV", ["...x...", "...x...", "...x...", "xxxxxxx", "...x...", "...x...", "...x..."] },
            { "HH", ["...x...", "...x...", "...x...", "xxxxxxx", "...x...", "...x...", "...x..."] },
            { "BH", ["..xxx..", "..xxx..", "xxxxxxx", "xxxxxxx", "xxxxxxx", "..xxx..", "..xxx.."] },
            { "VB", ["..xxx..", "..xxx..", "xxxxxxx", "xxxxxxx", "xxxxxxx", "..xxx..", "..xxx.."] },
        };

    [Theory]
    [MemberData(nameof(Taps))]
    public void A_tapped_powerup_hits_its_area(char powerup, string[] hits)
    {
        using PictureBoard board = new(PutInMiddle(powerup.ToString()));

        board.Tap(3, 3);
        board.Rest();

        Assert.Equal(hits, board.Hits());
        AssertEveryLostPieceIsCollectedOnce(board);
        Assert.Equal(powerup == 'D' ? 0 : 1, board.Game.board.userMovesCount);
    }

    [Theory]
    [MemberData(nameof(Mixes))]
    public void Two_mixed_powerups_hit_their_area(string powerups, string[] hits)
    {
        using PictureBoard board = new(PutInMiddle(powerups));

        board.Swap(2, 3, 3, 3);
        board.Rest();

        Assert.Equal(hits, board.Hits());
        AssertEveryLostPieceIsCollectedOnce(board);
        Assert.Equal(1, board.Game.board.userMovesCount);
    }

    [Fact]
    public void A_disco_ball_removes_the_colour_that_it_is_swapped_with()
    {
        using PictureBoard board = new(PutInMiddle("D"));
        ItemColor color = board.At(4, 3).chip!.itemColor;

        board.Swap(3, 3, 4, 3);
        board.Rest();

        int hits = string.Concat(board.Hits()).Count(hit => hit == 'x');
        Assert.Equal(board.Lost(color) + 1, hits);
        Assert.All(board.Game.board.slots, slot => Assert.NotEqual(color, slot!.chip?.itemColor));
        AssertEveryLostPieceIsCollectedOnce(board);
    }

    [Theory]
    [InlineData('B')]
    [InlineData('H')]
    [InlineData('S')]
    public void A_disco_ball_mixed_with_a_powerup_turns_the_most_common_colour_into_such_powerups(char powerup)
    {
        string[] rows = ["r-r-r", "-----", $"bD{powerup}gy", "-----", "r-p-g"];
        using PictureBoard board = new(rows);

        board.Swap(1, 2, 2, 2);
        board.Rest();

        Assert.Equal(
            0,
            board.Game.board.slots.Count(slot => slot?.chip is { } chip && chip.itemColor == ItemColor.Red)
        );
        Assert.Equal(4, board.Lost(ItemColor.Red));
        Assert.DoesNotContain(board.Game.board.slots, slot => slot?.chip is { isPowerup: true });
    }

    [Theory]
    [InlineData("S", 1)]
    [InlineData("SS", 3)]
    public void Missiles_clear_the_cells_around_them_and_one_target_each(string powerups, int targets)
    {
        using PictureBoard board = new(PutInMiddle(powerups));

        if (powerups.Length == 1)
        {
            board.Tap(3, 3);
        }
        else
        {
            board.Swap(2, 3, 3, 3);
        }

        board.Rest();

        Assert.Equal(targets, HitsOutsidePlus(board).Count);
        AssertEveryLostPieceIsCollectedOnce(board);
    }

    [Theory]
    [InlineData("SB")]
    [InlineData("HS")]
    [InlineData("SV")]
    public void A_missile_mixed_with_a_powerup_fires_that_powerup_at_its_target(string powerups)
    {
        using PictureBoard board = new(PutInMiddle(powerups));

        board.Swap(2, 3, 3, 3);
        board.Rest();

        List<IntVector2> hits = HitsOutsidePlus(board);
        Assert.Contains(
            board.Game.GetAllPlayingSlots().ConvertAll(slot => slot.position),
            target => hits.SequenceEqual(AreaOutsidePlus(board, powerups, target))
        );
        AssertEveryLostPieceIsCollectedOnce(board);
    }

    /// <summary>
    /// A single powerup stands in the middle of the board. A disco ball is swapped with the piece on its right.
    /// </summary>
    [Theory]
    [InlineData("B", 4, 4, 13)]
    [InlineData("H", 3, 3, 7)]
    [InlineData("H", 5, 3, 2)]
    [InlineData("S", 3, 4, 6)]
    [InlineData("S", 3, 3, 6)]
    [InlineData("D", 0, 0, 11)]
    [InlineData("HV", 2, 3, 13)]
    [InlineData("BB", 0, 0, 49)]
    [InlineData("DD", 3, 3, 49)]
    [InlineData("SS", 2, 3, 8)]
    public void Powerups_spread_carpet_from_the_cell_where_they_meet_it(string powerups, int x, int y, int carpeted)
    {
        using PictureBoard board = new(
            PutInMiddle(powerups),
            level => level.GetSlot(new IntVector2(x, y))!.hasCarpet = true
        );

        if (powerups is "B" or "H" or "S")
        {
            board.Tap(3, 3);
        }
        else
        {
            int left = powerups.Length == 1 ? 3 : 2;
            board.Swap(left, 3, left + 1, 3);
        }

        board.Rest();
        Assert.Equal(carpeted, board.Game.board.slots.Count(slot => slot!.hasCarpet));
    }

    [Theory]
    [InlineData("S", 1)]
    [InlineData("SB", 2)]
    public void A_missile_flies_where_it_or_the_powerup_mixed_into_it_collects_most(string powerups, int collected)
    {
        string[] rows = ["rbrybyr", "gygbrby", "bgbybyb", "rygSybr", "bgbybyb", "ybybyby", "rybrbyr"];
        rows[3] = powerups.Length == 1 ? rows[3] : "rySBybr";
        using PictureBoard board = new(rows, static level => level.goals.goals.RemoveRange(1, 4));

        if (powerups.Length == 1)
        {
            board.Tap(3, 3);
        }
        else
        {
            board.Swap(2, 3, 3, 3);
        }

        board.Rest();
        Assert.Equal(collected, board.Collected(ItemColor.Red));
    }

    [Theory]
    [InlineData("...D...", false)]
    [InlineData("...H.D.", true)]
    public void A_disco_ball_breaks_a_crate_beside_its_pieces_whatever_sets_it_off(string row, bool isHitByRocket)
    {
        string[] rows = [.. Plain];
        rows[3] = row;
        using PictureBoard board = new(rows, static level => level.GetSlot(new IntVector2(2, 5))!.boxLevel = 1);

        if (isHitByRocket)
        {
            board.Tap(3, 3);
        }
        else
        {
            board.Swap(3, 3, 4, 3);
        }

        board.Rest();
        Assert.Equal(0, board.At(2, 5).totalBlockerLevel);
    }

    [Fact]
    public void A_mix_of_powerups_also_hits_the_cell_at_its_centre()
    {
        using PictureBoard board = new(
            PutInMiddle("BB"),
            level => level.GetSlot(new IntVector2(3, 3))!.colorSlateLevel = 2
        );
        Assert.NotNull(board.At(3, 3).GetSlotComponent<SlotColorSlate>());

        board.Swap(2, 3, 3, 3);
        board.Rest();

        Assert.Null(board.At(3, 3).GetSlotComponent<SlotColorSlate>());
    }

    [Fact]
    public void A_bomb_mixed_with_a_rocket_reaches_over_a_hole_beside_its_centre()
    {
        string[] rows = PutInMiddle("BH");
        rows[2] = "...-...";
        using PictureBoard board = new(rows);

        board.Swap(2, 3, 3, 3);
        board.Rest();

        Assert.Equal(["..xxx..", "..xxx..", "xxx-xxx", "xxxxxxx", "xxxxxxx", "..xxx..", "..xxx.."], board.Hits());
    }

    [Fact]
    public void A_cookie_stops_a_rocket()
    {
        using PictureBoard board = new(
            PutInMiddle("H"),
            level => level.GetSlot(new IntVector2(5, 3))!.chipType = ChipType.CookiePickup
        );

        board.Tap(3, 3);
        board.Rest();

        Assert.Equal("xxxxxx.", board.Hits()[3]);
        Assert.Equal(0, board.At(6, 3).LockCount);
    }

    [Fact]
    public void A_rocket_hit_by_a_parallel_rocket_fires_crosswise()
    {
        string[] rows = PutInMiddle("H");
        rows[3] = "...H.H.";
        using PictureBoard board = new(rows);

        board.Tap(3, 3);
        board.Rest();

        Assert.Equal([".....x.", ".....x.", ".....x.", "xxxxxxx", ".....x.", ".....x.", ".....x."], board.Hits());
    }

    [Fact]
    public void Mixing_any_two_powerups_leaves_a_full_board_without_locks()
    {
        foreach (string pair in from first in "BHVDS" from second in "BHVDS" select $"{first}{second}")
        {
            AssertComesToRest(pair, instant: false);
            AssertComesToRest(pair, instant: true);
        }
    }

    private static void AssertComesToRest(string pair, bool instant)
    {
        using PictureBoard board = new(PutInMiddle(pair), LetPiecesFall);

        board.Swap(2, 3, 3, 3, instant);
        board.Settle();

        foreach (Slot? slot in board.Game.board.slots)
        {
            Assert.True(slot!.LockCount == 0, $"{pair}: {slot.position} is still locked");
            Assert.True(slot.components.Count(component => component is Chip) == 1, $"{pair}: {slot.position}");
        }

        Assert.Equal(1, board.Game.board.userMovesCount);
    }

    private static void LetPiecesFall(LevelDefinition level)
    {
        foreach (LevelDefinition.SlotDefinition slot in level.slots)
        {
            slot.gravitySettings.down = true;
            slot.generatorSettings.isGeneratorOn = slot.position.y == level.size.height - 1;
        }
    }

    /// <summary>Returns the hits outside the plus that every missile clears around itself.</summary>
    private static List<IntVector2> HitsOutsidePlus(PictureBoard board)
    {
        string[] rows = board.Hits();
        List<IntVector2> hits = [];
        for (int x = 0; x < 7; x++)
        {
            for (int y = 0; y < 7; y++)
            {
                if (Math.Abs(x - 3) + Math.Abs(y - 3) > 1 && rows[6 - y][x] == 'x')
                {
                    hits.Add(new IntVector2(x, y));
                }
            }
        }

        Assert.Equal("xxx", rows[3][2..5]);
        Assert.True(rows[2][3] == 'x' && rows[4][3] == 'x');
        return hits;
    }

    private static IEnumerable<IntVector2> AreaOutsidePlus(PictureBoard board, string powerups, IntVector2 target)
    {
        ChipType load =
            powerups.Contains('B') ? ChipType.Bomb
            : powerups.Contains('H') ? ChipType.HorizontalRocket
            : ChipType.VerticalRocket;
        return board
            .Game.GetAreaOfEffect(load, target)
            .ConvertAll(slot => slot.position)
            .Where(position => Math.Abs(position.x - 3) + Math.Abs(position.y - 3) > 1);
    }

    private static string[] PutInMiddle(string powerups)
    {
        string[] rows = [.. Plain];
        rows[3] = powerups.Length == 1 ? $"...{powerups}..." : $"..{powerups}...";
        return rows;
    }

    private static void AssertEveryLostPieceIsCollectedOnce(PictureBoard board)
    {
        for (ItemColor color = ItemColor.Red; color <= ItemColor.Purple; color++)
        {
            Assert.Equal(board.Lost(color), board.Collected(color));
        }
    }

    [Theory]
    [InlineData(".H..")]
    [InlineData(".S..")]
    public void Rockets_and_missiles_end_their_flight_even_without_speed_or_radius_in_the_settings(string row)
    {
        using PictureBoard board = new(["....", row, "....", "...B"]);
        board.Game.settings.flyRocketPieceSettings.speedRange = new FloatRange(0, 0);
        board.Game.settings.seekingMissileSettings.bigRadiusNormalized = 0;
        board.Tap(1, 2);
        Assert.InRange(board.Rest(), 0, 10);
        Assert.Contains('x', board.Hits()[1].Remove(1, 1));
    }
}
