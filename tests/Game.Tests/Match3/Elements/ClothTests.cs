using System.Numerics;
using VxCloth;

namespace Corvella.Game.Tests.Match3.Elements;

public class ClothTests
{
    [Fact]
    public void A_cloth_is_woven_of_points_springs_and_guards_against_folding()
    {
        SquareCloth cloth = Weave();

        Assert.Equal(25, cloth.pointWorld.Points.Count);
        Assert.Equal(102, cloth.pointWorld.Constraints.Count(constraint => constraint is SpringLink));
        Assert.Equal(72, cloth.pointWorld.Constraints.Count(constraint => constraint is PointPositionConstraint));
    }

    [Fact]
    public void A_pinned_cloth_lags_behind_its_anchor_and_settles_in_its_old_shape()
    {
        SquareCloth cloth = Weave();
        MultiPointAttachConstraint pin = new();
        pin.Init(Vector3.Zero);
        for (int column = 0; column <= 4; column++)
        {
            pin.FixPoint(cloth.pointWorld.GetPoint(column));
        }

        cloth.pointWorld.Prepend(pin);
        PointMass top = cloth.pointWorld.GetPoint(cloth.GetPointIndex(2, 4));

        pin.centralPosition = new Vector3(0.3f, 0, 0);
        cloth.pointWorld.Step(0.02f);
        Assert.InRange(top.currentPosition.X, -0.01f, 0.25f);

        cloth.pointWorld.Step(3);
        Assert.Equal(0.3f, top.currentPosition.X, 2);
        Assert.Equal(0.5f, top.currentPosition.Y, 2);
    }

    [Fact]
    public void Time_that_fills_no_step_is_kept_and_points_in_one_place_do_no_harm()
    {
        PointWorld world = new() { gravityMS = new Vector3(0, -1, 0) };
        PointMass[] points = [new(), new()];
        SpringLink spring = new();
        spring.InitWithPointsAtRest(points[0], points[1], 0.5f);
        spring.restingDistance = 1;
        world.AddPoint(points[0]);
        world.AddPoint(points[1]);
        world.AddConstraint(spring);

        world.Step(0.004f);
        Assert.Equal(0, points[0].currentPosition.Y);
        world.Step(0.021f);

        Assert.Equal(5, world.leftOverTimeMS, 2);
        Assert.Equal(-300, points[0].currentPosition.Y, 1);
    }

    private static SquareCloth Weave()
    {
        SquareCloth cloth = new();
        cloth.Init(4, 4, new Vector3(1, 1, 0), 0.1f, 0.5f, Vector3.Zero);
        return cloth;
    }
}
