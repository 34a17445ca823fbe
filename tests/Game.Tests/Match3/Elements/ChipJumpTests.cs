using System.Numerics;
using Corvella.Engine;
using Corvella.Game.Tests.Match3.Boards;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Elements;

/// <summary>The hops that draw the player's attention to pickups and powerups.</summary>
public sealed class ChipJumpTests : BoardFixture
{
    [Fact]
    public void A_piece_hops_only_while_the_player_is_there_and_always_from_the_ground()
    {
        Lay(".");
        Chip rocket = Put(At(0, 0), type: ChipType.VerticalRocket);
        TransformBehaviour view = new SceneObject("View").Add<TransformBehaviour>();
        rocket.Add(view);
        ChipJumpBehaviour jump = new();
        jump.Init(
            new ChipJumpBehaviour.Settings
            {
                offset = Vector3.UnitY,
                duration = 1,
                delay = 1,
                animationCurve = Curve.Bump,
            }
        );
        Assert.Equal(1, HighestIn(seconds: 2.1f), 0.05f);

        host.SetAttended(false);
        Assert.Equal(0, HighestIn(seconds: 3.4f));

        // The player returns at a time when a hop would be half over.
        host.SetAttended(true);
        Assert.Equal(0, HighestIn(seconds: 1.4f));
        Assert.Equal(1, HighestIn(seconds: 1.1f), 0.05f);

        float HighestIn(float seconds)
        {
            float highest = 0;
            for (float time = 0; time < seconds; time += GameClock.StepTime)
            {
                game.board.currentTime += GameClock.StepTime;
                jump.Update(rocket, GameClock.StepTime);
                highest = Math.Max(highest, view.localOffsetPosition.Y);
            }

            return highest;
        }
    }
}
