using VxMatch3;
using Lock = VxMatch3.Lock;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>How a piece falls from cell to cell.</summary>
public class FallTests : BoardFixture
{
    private const float StepTime = 1 / 60f;

    public FallTests()
    {
        Lay(".", ".", ".", ".", ".");
        Link();
        GravitySettings gravity = game.settings.gravitySettings;
        gravity.maxVelocity = 10;
        gravity.gravityRange = new FloatRange(20, 20);
        gravity.minVelocityRange = new FloatRange(2, 2);
    }

    [Fact]
    public void A_piece_falls_through_several_cells_without_stopping_between_them()
    {
        Chip chip = Put(At(0, 4));
        List<float> speeds = [];
        while (At(0, 0).chip != chip || chip.isMoving)
        {
            Step();
            speeds.Add(chip.physics.speed);
        }

        // The speed begins at 2 cells a second, and grows by 20 each second, up to 10. A fall of 4 cells takes 0.56
        // seconds, and one more step to start.
        Assert.InRange(speeds.Count, 34, 36);
        Assert.Equal(speeds.Order(), speeds);
    }

    [Fact]
    public void A_locked_piece_waits_in_the_middle_of_its_fall()
    {
        Chip chip = Put(At(0, 4));
        Step();
        Step();
        System.Numerics.Vector3 position = chip.physics.currentPosition;
        new Lock { isChipGravitySuspended = true }.LockSlot(chip.slot);

        Step();

        Assert.Equal(position, chip.physics.currentPosition);
        Assert.True(chip.isMoving);
    }

    [Fact]
    public void A_generated_piece_comes_from_outside_the_board()
    {
        At(0, 4).canGenerateChip = true;
        At(0, 4).GenerateChip();
        Assert.Equal(game.LocalPositionOfCenter(new IntVector2(0, 5)), At(0, 4).chip!.physics.movingFrom);
    }

    [Fact]
    public void A_piece_made_in_a_cell_without_gravity_is_at_rest()
    {
        At(0, 4).gravity = default;
        At(0, 4).canGenerateChip = true;
        At(0, 4).GenerateChip();
        Assert.False(At(0, 4).isMoving);
    }

    private void Step()
    {
        game.board.currentTime += StepTime;
        game.board.currentFrameIndex++;
        for (int y = 0; y < 5; y++)
        {
            At(0, y).OnUpdate(StepTime);
        }
    }
}
