using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Search;

/// <summary>Where a seeking missile flies.</summary>
public class MissileTargetTests
{
    private const string Pieces = "rgb/gbr/byg";

    /// <summary>The missile starts in the cell at the bottom left.</summary>
    [Theory]
    [InlineData("Chip Red 9", Pieces, "", "(2,1) (0,2)")]
    [InlineData("Box all", Pieces, "box:\n...\n.1.\n...", "(1,1)")]
    [InlineData("Carpet all", "r-b/---/b-g", "carpet:\n...\n...\nx..", "(2,0) (0,2) (2,2)")]
    [InlineData("Carpet all", "r-b/---/b-g", "carpet:\nx..\n...\n...", "")]
    [InlineData("FallingGingerbreadMan all", "rGb/gbr/byg", "exit:\n...\n...\n.x.", "(1,1)")]
    [InlineData("Chip Purple 9", Pieces, "chain:\n..2\n...\n1.2", "(2,0) (2,2)")]
    public void A_missile_flies_to_the_cells_that_help_a_goal_most(
        string goal,
        string pieces,
        string layer,
        string targets
    )
    {
        using HeadlessHost host = new();
        using HeadlessStage stage = Start(goal, pieces, layer);
        Assert.Equal(targets, Targets(stage.game));
    }

    [Fact]
    public void A_missile_avoids_cells_that_another_missile_will_hit()
    {
        using HeadlessHost host = new();
        using HeadlessStage stage = Start("Chip Red 9", Pieces, "");
        new VxMatch3.Lock { isAboutToBeDestroyed = true }.LockSlot(stage.game.GetSlot(new IntVector2(2, 1)));
        Assert.Equal("(0,2)", Targets(stage.game));
    }

    private static HeadlessStage Start(string goal, string pieces, string layer) =>
        new(
            new Match3GameParams
            {
                level = TestLevels.Read(
                    $"level: l\nmoves: 9\ngoal: {goal}\n\nboard:\n{pieces.Replace('/', '\n')}\n\n{layer}"
                ),
            }
        );

    private static string Targets(Match3Game game) =>
        string.Join(
            ' ',
            game.goals.BestSlotsForSeekingMissle(game, game.GetSlot(IntVector2.zero)!).Select(cell => cell.position)
        );
}
