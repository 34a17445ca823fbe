using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>In which cells new powerups are placed.</summary>
public sealed class PlacementTests
{
    [Fact]
    public void Powerups_placed_at_the_same_moment_take_different_cells()
    {
        using PictureBoard board = new(["..", ".."]);
        int completed = 0;
        for (int i = 0; i < 5; i++)
        {
            Place(board, ChipType.Bomb, () => completed++);
        }

        board.Rest();

        Assert.Equal(4, completed);
        Assert.All(board.Game.board.slots, slot => Assert.Equal(ChipType.Bomb, slot!.chip!.chipType));
    }

    [Theory]
    [InlineData(ChipType.BunnyChip)]
    [InlineData(ChipType.MagicHat)]
    [InlineData(ChipType.GrowingElement)]
    public void A_placed_powerup_never_replaces_a_bunny_a_hat_or_a_flower_pot(ChipType content)
    {
        using PictureBoard board = new(["..."], level => level.slots.ForEach(slot => slot.chipType = content));

        Place(board, ChipType.Bomb, null);
        board.Rest();

        Assert.All(board.Game.board.slots, slot => Assert.NotEqual(ChipType.Bomb, slot!.chip?.chipType));
    }

    [Fact]
    public void A_disco_ball_is_placed_where_it_can_be_swapped()
    {
        using PictureBoard board = new([".-..", "----", ".-.-"]);

        Place(board, ChipType.DiscoBall, null);
        board.Rest();

        Assert.Contains(ChipType.DiscoBall, new[] { board.At(2, 2).chip!.chipType, board.At(3, 2).chip!.chipType });
    }

    private static void Place(PictureBoard board, ChipType powerup, Action? onComplete)
    {
        PlacePowerupAction placement = new();
        placement.Init(
            new PlacePowerupAction.Parameters
            {
                game = board.Game,
                powerup = powerup,
                internalAnimation = true,
                onComplete = onComplete,
            }
        );
        board.Game.board.actionManager.AddAction(placement);
    }
}
