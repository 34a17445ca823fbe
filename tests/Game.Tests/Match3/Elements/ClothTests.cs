using System.Numerics;
using Corvella.Engine;
using VxCloth;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Elements;

/// <summary>The cloth of points and springs that makes pieces soft.</summary>
public class ClothTests
{
    [Fact]
    public void A_cloth_consists_of_points_springs_and_limits_against_folding()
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
    public void A_cloth_adds_up_times_too_short_for_a_step_and_can_have_two_points_in_one_place()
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
        Assert.Equal(-300, points[0].currentPosition.Y, 1); // By 100 and then by 200, in two steps of 10 ms.
    }

    [Fact]
    public void A_cloth_can_be_pushed_as_a_whole_away_from_its_middle_or_at_one_point()
    {
        using HeadlessHost host = new();
        SceneObject body = new("Cloth");
        ClothDemo cloth = new()
        {
            clothRenderer = body.Add<SquareClothRenderer>(),
            row = 0.5f,
            column = 7, // Like 1, the right edge.
        };
        cloth.Init();

        cloth.ScaleOutBy(2);
        cloth.MoveAllBy(Vector3.UnitX);
        cloth.MoveBy(Vector3.UnitY);
        cloth.clothRenderer.DoUpdateMesh();

        List<Vector3> points = body.Get<MeshRenderer>()!.Mesh!.Vertices;
        Assert.Equal([new(0, -1, 0), new(1.5f, 0, 0), new(2, 1, 0)], [points[0], points[13], points[14]]);
    }

    [Fact]
    public void The_demo_grid_is_shaken_by_no_more_than_a_tenth_of_a_cell()
    {
        using HeadlessHost host = new();
        MeshRendererDemo grid = new SceneObject("Grid").Add<MeshRendererDemo>();
        grid.DoUpdateMesh();
        grid.DoUpdateMesh();

        Mesh mesh = grid.Object.Get<MeshRenderer>()!.Mesh!;
        Assert.Equal((30, 120), (mesh.Vertices.Count, mesh.Triangles.Count));
        Assert.Equal([0, 1, 6, 1, 7, 6], mesh.Triangles[..6]);
        Assert.InRange(Vector3.Distance(mesh.Vertices[^1], new Vector3(0.5f, 0.4f, 0)), 1e-6f, 0.0201f);
    }

    private static SquareCloth Weave()
    {
        SquareCloth cloth = new();
        cloth.Init(
            columnCount: 4,
            rowCount: 4,
            size: new Vector3(1, 1, 0),
            damping: 0.1f,
            stiffness: 0.5f,
            globalOffset: Vector3.Zero
        );
        return cloth;
    }
}
