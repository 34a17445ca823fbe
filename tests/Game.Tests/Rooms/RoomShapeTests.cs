using System.Numerics;
using Corvella.Engine;
using Corvella.Rooms;
using static Corvella.Rooms.GraphicsSceneConfig;

namespace Corvella.Game.Tests.Rooms;

/// <summary>Where furniture takes taps, and how the outline around it is drawn.</summary>
public sealed class RoomShapeTests : IDisposable
{
    private static readonly Sprite Dashes = new(new Texture(30, 30)) { Border = new Edges(10, 10, 10, 10) };

    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0.5f, 2.5f, true)]
    [InlineData(2.5f, 2.5f, true)]
    [InlineData(1.5f, 0.4f, true)]
    [InlineData(1.5f, 2.5f, false)]
    [InlineData(3.5f, 0.5f, false)]
    public void Furniture_whose_shape_has_a_dent_is_hit_only_inside_the_shape(float x, float y, bool isHit)
    {
        List<Vector2> cup = [new(0, 0), new(0, 3), new(1, 3), new(1, 1), new(2, 1), new(2, 3), new(3, 3), new(3, 0)];
        for (int winding = 0; winding < 2; winding++, cup.Reverse())
        {
            VisualObject item = new() { hitboxes = new ShapeGraphShape { points = cup }.CutIntoTriangles() };
            Assert.Equal(isHit, item.IsHit(new Vector2(x, y)));
        }
    }

    /// <summary>
    /// The triangles of the chosen look come first, then those of the item, then its hitboxes. There is no look 5. The
    /// depth is a triangle's Z times -1000, with halves rounded to even.
    /// </summary>
    [Theory]
    [InlineData(0, 1, true, -2)]
    [InlineData(0, 9, false, 0)]
    [InlineData(5, 1, true, -4)]
    public void Furniture_with_several_kinds_of_shapes_is_hit_only_in_the_first_kind_at_the_foremost_depth(
        int look,
        float at,
        bool isHit,
        int depth
    )
    {
        static Triangle Corner(float z) => new(Vector2.Zero, new(4, 0), new(0, 4), new PlaneZSetup(z, 0, 0));
        VisualObject item = new()
        {
            variations = [new Variation { hitboxTriangles = [Corner(0.007f), Corner(0.0025f)] }],
            hitboxTriangles = [Corner(0.0035f)],
            hitboxes = [new ShapeGraphShape { points = [new(0, 0), new(0, 99), new(99, 0)] }],
        };
        item.Init(RoomsBackend.instance.GetRoom("attic"));
        item.ownedVariationIndex = look;
        Assert.Equal(new VisualObject.HitResult(isHit, depth), item.GetHitResult(new Vector2(at)));
    }

    [Fact]
    public void The_frame_around_furniture_repeats_its_dashes_and_cuts_off_the_last_one()
    {
        Mesh mesh = new();
        new DistortedImage { sprite = Dashes, fixControlPointsToRectCorners = true }.OnPopulateMesh(
            mesh,
            new Rect(0, 0, 25, 40)
        );

        Assert.Equal(((2 * 3) + (2 * 4) + 4 + 1) * 4, mesh.Vertices.Count); // Sides, corners and middle.
        Assert.Equal(25, mesh.Vertices[9].X, 3); // The third dash ends in its middle.
        Assert.Equal(0.5f, mesh.Uv[9].X, 3);
        Assert.Equal(
            (new Vector3(35, -10, 0), new Vector2(1, 0)), // The outermost point at the lower right.
            (mesh.Vertices[(14 * 4) + 2], mesh.Uv[(14 * 4) + 2])
        );
    }

    [Fact]
    public void The_corners_of_the_frame_around_furniture_meet_at_every_angle_and_slant()
    {
        Mesh mesh = new();
        for (int degrees = 0; degrees < 360; degrees++)
        {
            foreach (float slant in (float[])[0, 30, -30])
            {
                Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
                Vector3 At(float x, float y) => Vector3.Transform(new Vector3(x, y, 0), turn);
                new DistortedImageRenderer
                {
                    sprite = Dashes,
                    br = At(100, 0),
                    tr = At(100 + slant, 40),
                    tl = At(slant, 40),
                }.PopulateMesh(mesh);

                // Where the outer edges of the frame, which is 10 units wide, meet at the lower right.
                Vector3 wanted = At(100 - (slant / 4) + (MathF.Sqrt((slant * slant) + 1600) / 4), -10);
                Assert.InRange(Vector3.Distance(wanted, mesh.Vertices[^18]), 0, 0.05f);
            }
        }
    }

    [Theory]
    [InlineData(DistortedImage.Implementation.FillMesh, 10)]
    [InlineData(DistortedImage.Implementation.FillMesh, 15)]
    [InlineData(DistortedImage.Implementation.CreateMesh2, 10)]
    public void A_frame_with_its_corners_in_a_line_or_a_picture_without_a_middle_still_has_a_mesh(
        DistortedImage.Implementation kind,
        float border
    )
    {
        Mesh mesh = new();
        Sprite sprite = new(new Texture(30, 30)) { Border = new Edges(border, border, border, border) };
        new DistortedImage
        {
            sprite = sprite,
            implementation = kind,
            outlineWidth = 4,
            br = new(50, 0, 0),
            tr = new(90, 0, 0),
        }.OnPopulateMesh(mesh, default);
        Assert.All(mesh.Vertices, corner => Assert.InRange(corner.Length(), 0, 200));
    }

    [Fact]
    public void An_outline_lies_centred_on_the_edges_of_its_shape()
    {
        Mesh mesh = new();
        new DistortedImage
        {
            sprite = Dashes,
            implementation = DistortedImage.Implementation.CreateMesh2,
            outlineWidth = 4,
            fixControlPointsToRectCorners = true,
        }.OnPopulateMesh(mesh, new Rect(0, 0, 100, 40));

        Assert.Equal([new(2, 2, 0), new(-2, 2, 0), new(2, -2, 0), new(-2, -2, 0)], mesh.Vertices[..4]);
        Assert.Equal([new(92, -2, 0), new(98, -2, 0)], mesh.Vertices[28..30]); // The last dash of the lower side.
        Assert.Equal(0.4f, mesh.Uv[29].X, 3);
    }
}
