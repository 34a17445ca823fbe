using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>The faults that the build finds in a level, and the lines that it names.</summary>
public class LevelCheckTests
{
    private const string Level = """
        level: sound
        moves: 9
        goal: Chip Red 9
        colors: 4
        board:
        ....
        ....
        ....
        ....
        """;

    private const string BottomExits = "exit:\n....\n....\n....\nxxxx";
    private const string NoWay = "no way leads a gingerbread man from here to an exit";
    private const string NothingMatches = "nothing that matches drops into the level: it has no generator for it";
    private const string OtherColors =
        ". Lines like 'piece: Chip Yellow 1' choose others: Yellow, Orange, Turqoise, AdditionalElement, Blue are safe together";
    private const string NoMen =
        "only 0 gingerbread men can drop: 'falling' of a generator counts them, and a first man with its 'tag' stands on the board";

    [Fact]
    public void The_build_finds_no_fault_in_a_sound_level() => Assert.Empty(FaultsOf(Level));

    [Theory]
    [InlineData("level: sound", "", 1, "the level has no name")]
    [InlineData("moves: 9", "", 1, "the level gives no moves")]
    [InlineData("goal: Chip Red 9", "", 1, "the level has no goal")]
    [InlineData(
        "colors: 4",
        "colors: 5",
        1,
        "colour-blind players confuse Blue and Purple, and Red and Green: one such pair is the most" + OtherColors
    )]
    [InlineData("colors: 4", "colors: 2", 1, "2 colours are too few to play with")]
    [InlineData(
        "colors: 4",
        "piece: Chip Red 1\npiece: Chip Red 2",
        1,
        "a colour of pieces is listed twice: one weight says how many there are"
    )]
    [InlineData("Chip Red 9", "Chip Orange 9", 3, "no Orange pieces drop into the level, and too few lie in it")]
    [InlineData("Chip Red 9", "Chip Red all", 3, "pieces never run out: say how many are wanted")]
    [InlineData("Chip Red 9", "Box all", 3, "the level holds no Box")]
    [InlineData("Chip Red 9", "FallingGingerbreadMan 1", 3, "the level holds no FallingGingerbreadMan")]
    [InlineData(
        "Chip Red 9\ncolors: 4\nboard:\n.",
        "BunnyChip all\nboard:\nK",
        3,
        "no BunnyChip is there at the start: say how many are wanted"
    )]
    [InlineData(
        "colors: 4",
        "monster: 0,3 2x2 Magenta 5",
        4,
        "no Magenta pieces drop into the level, and too few lie in it"
    )]
    [InlineData("colors: 4", "monster: 0,3 2x2 Red 5\nmonster: 1,2 2x2 Red 5", 4, "two monsters lie on one cell")]
    [InlineData("colors: 4", "buried: 3,0 2x1 Vertical", 4, "there is no cell at 4,0")]
    [InlineData("colors: 4", "buried: 2,0 2x1 Vertical", 4, "nothing hides what is buried at 2,0")]
    [InlineData("colors: 4", "tutorial: 1,1 to 1,4", 4, "there is no cell at 1,4")]
    public void A_level_that_breaks_a_rule_is_refused_with_the_line(
        string text,
        string replacement,
        int line,
        string reason
    ) => Assert.Contains($"level.txt({line}): error LEVEL: {reason}", FaultsOf(Level.Replace(text, replacement)));

    [Theory]
    [InlineData("portal-in:\n....\n.0..\n....\n....", 13, "portal 0 has 0 exits")]
    [InlineData("monster: 0,2 2x2 Red 5\n\nbelt:\n....\n....\n>>>>\n....", 11, "a belt runs under the monster")]
    [InlineData("slate:\n....\n.1..\n....\n....", 13, "a slate of one layer is only there to hide something buried")]
    [InlineData(
        "ice:\n1...\n....\n....\n....",
        1,
        "colour-blind players confuse Red and Green: ice, nets and grass allow no such pair" + OtherColors
    )]
    [InlineData("portal-out:\n....\n....\n....\n0..0", 15, "portal 0 has 0 entrances")]
    [InlineData("generator: a table 2\n\ngenerator:\na...\n....\n....\n....", 14, "the level has no generator table 2")]
    public void A_level_with_a_faulty_cell_is_refused_with_the_line(string pictures, int line, string reason) =>
        Assert.Contains($"level.txt({line}): error LEVEL: {reason}", FaultsOf($"{Level}\n\n{pictures}"));

    [Fact]
    public void A_level_must_offer_a_first_move()
    {
        string closed =
            Level.Replace("....", "____").Replace("Chip Red 9", "Box all") + "\n\nbox:\n1111\n1111\n1111\n1111";

        Assert.Contains("level.txt(1): error LEVEL: the level begins without a move", FaultsOf(closed));
    }

    /// <summary>
    /// A wall below a cell keeps falling pieces out of the cells underneath, but pieces slide under it at its ends.
    /// </summary>
    [Theory]
    [InlineData("wall:\n....\n.vv.\n....\n....", null)]
    [InlineData("wall:\n....\nvv..\n....\n....", "level.txt(8): error LEVEL: nothing can reach 0,1 once it is empty")]
    [InlineData("wall:\n....\nvv..\n....\n....\n\nbelt:\n....\n....\n>>>>\n....", null)]
    [InlineData("generator:\n....\n....\n....\n....", $"level.txt(1): error LEVEL: {NothingMatches}")]
    public void New_pieces_must_reach_every_cell(string pictures, string? fault)
    {
        string[] faults = fault is null ? [] : [fault];

        Assert.Equal(faults, FaultsOf($"{Level}\n\n{pictures}"));
    }

    [Fact]
    public void A_gingerbread_man_needs_a_way_to_an_exit()
    {
        const string Parted = """
            level: parted
            moves: 9
            goal: FallingGingerbreadMan all
            board:
            .G..-....
            ....-....
            ....-....

            exit:
            ....-....
            ....-....
            ....-xxxx
            """;

        Assert.Contains(
            "level.txt(5): error LEVEL: no way leads a gingerbread man from here to an exit",
            FaultsOf(Parted)
        );
    }

    [Theory]
    [InlineData(
        "goal: Chip Gray 2\nmonster: 0,3 1x1 Red 5",
        "aa..",
        "",
        "no Gray pieces drop into the level, and too few lie in it"
    )]
    [InlineData("goal: BunnyChip 1\ngoal: BunnyChip all", "UU..", "", "another goal asks for the same")]
    [InlineData("goal: BunnyChip 3\ntable: 50 BunnyChip Unknown 1", "....", "", "the level holds no BunnyChip")]
    [InlineData("monster: 0,3 2x2 Red 5", "F...", "", "there is no room for a GrowingElement under the monster")]
    [InlineData(
        "buried: 3,3 1x1 Vertical",
        "...K",
        "slate:\n...1\n....\n....\n....",
        "nothing gets at what lies under a hat or a flower pot"
    )]
    [InlineData("falling: 0 0\ngenerator: f off falling 1", "G...", "generator:\nfxxx\n....\n....\n....", NoMen)]
    [InlineData("falling: 0 0\ngenerator: f falling 1", "....", "generator:\nffff\n....\n....\n....", NoMen)]
    [InlineData(
        "falling: 9 0\ngenerator: f falling 1",
        "G...",
        "generator:\nffff\n....\n....\n....",
        "this gingerbread man comes after the last move"
    )]
    [InlineData("", "G...\nKXKX", BottomExits, NoWay)]
    [InlineData("", "G...", "hole:\nx...\n....\n....\n....\n\nexit:\n....\n....\n....\nxxxx", NoWay)]
    [InlineData("", "....\nG...", "wall:\n....\n>...\n>...\n>...\n\nexit:\n....\n....\n....\n.xxx", NoWay)]
    [InlineData("generator: b bunnies", "....", "generator:\nbbbb\n....\n....\n....", NothingMatches)]
    [InlineData(
        "goal: BunnyChip 3\ntable: 50 BunnyChip Unknown 1\ngenerator: a off bunnies table 0",
        "....",
        "generator:\naxxx\n....\n....\n....",
        "the level holds no BunnyChip"
    )]
    [InlineData("", "rrr.", "", "pieces that are drawn match before the first move")]
    [InlineData("", "....", "belt:\n....\n.>v<\n..v.\n....", "the belt at 3,2 runs into one that comes from elsewhere")]
    [InlineData(
        "",
        "....",
        "gravity:\n....\n....\n.><.\n....",
        "what falls through 1,1 can come back: a wall would keep it from sliding round"
    )]
    public void A_level_that_cant_be_played_or_won_is_refused(
        string settings,
        string upperRows,
        string pictures,
        string reason
    ) => Assert.Contains(FaultsOf(Draw(settings, upperRows, pictures)), fault => fault.EndsWith($": {reason}"));

    /// <summary>
    /// In these levels, a colour comes only from a flower pot or lies on the board from the start, a belt carries a hat
    /// away, and gingerbread men swap with powerups or ride on a belt.
    /// </summary>
    [Theory]
    [InlineData("goal: Chip Gray 9", "F...", "color:\na...\n....\n....\n....")]
    [InlineData("goal: Chip Gray 2\nmonster: 0,1 1x1 Magenta 3\ndrops: 3,3 mmm", "aa..", "")]
    [InlineData(
        "piece: Chip Red 1\npiece: Chip Blue 1\npiece: Chip Yellow 1",
        "K...",
        "slate:\n2...\n....\n....\n....\n\nbelt:\n>>>>\n....\n....\n...."
    )]
    [InlineData("generator: b bunnies falling 1", "....", "generator:\nbbbx\n....\n....\n....")]
    [InlineData("falling: 9 0\ngenerator: f falling 1", "GM..", "generator:\nffff\n....\n....\n....\n\n" + BottomExits)]
    [InlineData("", "....\nG...\n-...", "exit:\n....\n....\n-...\nxxxx")]
    [InlineData("", "....\n....\n....\nG...", "belt:\n^...\n^...\n^...\n^...\n\nexit:\n.x..\n....\n....\n....")]
    [InlineData("", "....\n....\n....\nG...", "exit:\n....\n....\nx...\n....")]
    public void An_unusual_level_that_can_be_won_is_not_refused(string settings, string upperRows, string pictures) =>
        Assert.Empty(FaultsOf(Draw(settings, upperRows, pictures)));

    /// <summary>On so large a board, only the log reports that pieces can fall in a circle.</summary>
    [Fact]
    public void A_level_that_logs_an_error_is_refused()
    {
        string row = new string('.', 15) + "\n";
        string rows = string.Concat(Enumerable.Repeat(row, 12));
        string large = Level.Replace("....\n....\n....\n....", $"{rows}{row}{row}{row}");

        Assert.Contains(
            "level.txt(1): error LEVEL: LOOP DETECTED",
            FaultsOf($"{large}\ngravity:\n{row}{row}.><{row[3..]}{rows}")
        );
    }

    [Fact]
    public void A_scripted_move_must_make_a_match()
    {
        string scripted = Level
            .Replace("colors: 4", "tutorial: 0,0 to 1,0 matching 2,0 3,0")
            .Replace("....\n....\n....\n....", "rgby\nybgr\nrgby\nybgr");

        Assert.Contains("level.txt(4): error LEVEL: the scripted move can't be made", FaultsOf(scripted));
    }

    [Fact]
    public void A_broken_level_in_the_folder_is_left_out()
    {
        using HeadlessHost host = new();
        using TempFolder folder = new();
        folder.Write("1.txt", Level);
        folder.Write("2.txt", Level.Replace("Chip Red", "Chip Magenta"));
        folder.Write("3.txt", "no level at all");

        LevelDB levels = LevelDB.FromFolder(folder.Path);

        Assert.Equal("sound", Assert.Single(levels.levels).name);
        Assert.Equal(2, host.Log.Recent.Count(static entry => entry.Level == LogLevel.Error));
    }

    /// <summary>
    /// Returns the sound level with these settings and pictures, and with these rows at the top of its board.
    /// </summary>
    private static string Draw(string settings, string upperRows, string pictures)
    {
        string board = "....\n....\n....\n....";
        return $"{settings}\n{Level.Replace(board, upperRows + board[upperRows.Length..])}\n\n{pictures}";
    }

    private static IEnumerable<string> FaultsOf(string text)
    {
        LevelFile file = new LevelReader("level.txt", text).Read();
        return LevelFolderCheck.FindFaults(file.Level).Select(fault => file.Fault(fault).Message);
    }
}
