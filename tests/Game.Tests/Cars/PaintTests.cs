using System.Numerics;
using Corvella.Cars;
using Corvella.Engine;

namespace Corvella.Game.Tests.Cars;

/// <summary>Painting a square metre of floor, which uses the left half of its texture.</summary>
public sealed class PaintTests
{
    private readonly VxPaintableTexture texture = new();
    private readonly PaintTransformation target;
    private readonly ModelMaterial material = new(null);

    public PaintTests()
    {
        target = new PaintTransformation { paintableTextures = [texture] };
        AddSquare(material, fromU: 0, isIgnored: false);
        target.ClearTexturesToColor(Color.Black);
    }

    [Theory]
    [InlineData(-10, 0.1f, 0)]
    [InlineData(0, 0.4f, 0.5f)]
    [InlineData(0, 9, 1)]
    public void The_painted_share_is_the_part_of_the_surface_within_the_brush(float brushY, float radius, float share)
    {
        target.RenderSphere(new(new Vector3(10, brushY, 0), Color.White, radius, 1));
        Assert.Equal(share, target.FillPercent(), 0.02f);
    }

    [Theory]
    [InlineData(8, 0)]
    [InlineData(9, 1)]
    public void The_faintest_paint_does_not_count_as_painted(int red, float share)
    {
        target.ClearTexturesToColor(new Color(red / 255f, 0, 0));
        Assert.Equal(share, target.FillPercent());
    }

    [Fact]
    public void Paint_runs_only_a_little_over_the_seam_of_a_texture()
    {
        target.RenderSphere(new(new Vector3(10, 0, 0), Color.White, 9, 0));
        Assert.Equal([255, 255, 0], new[] { 63, 64, 70 }.Select(x => (int)texture.renderTexture.Pixels[x * 4]));
    }

    [Fact]
    public void An_ignored_mesh_shows_paint_but_does_not_count_as_a_surface_to_paint()
    {
        ModelMaterial other = new(null);
        AddSquare(other, fromU: 0.5f, isIgnored: true).LocalPosition = Vector3.Zero;
        target.ClearTexturesToColor(Color.Black);
        target.RenderSphere(new(new Vector3(10, 0, 0), Color.White, 2, 0));
        Assert.Equal(1, target.FillPercent());
        Assert.Same(texture.renderTexture, other.TextureOf("_LayerLerp"));

        target.ReleaseAll();

        Assert.Null(material.TextureOf("_LayerLerp") ?? other.TextureOf("_LayerLerp"));
    }

    [Fact]
    public void A_mesh_can_be_painted_by_its_second_texture_coordinates_until_it_is_released()
    {
        ModelVertex[] corners = [.. ModelMesh.Square.Vertices];
        Vector2[] rightHalf = [.. corners.Select(corner => new Vector2((1 + corner.Uv.X) / 2, corner.Uv.Y))];
        ModelMesh own = new(corners, [.. ModelMesh.Square.Indices], secondUv: rightHalf);
        ModelRenderer square = new SceneObject("Square").Add(new ModelRenderer(own, new ModelMaterial(null)));
        texture.meshes.Add(
            square.Object.Add(new VxPaintableMesh { slots = [0], uvIndex = VxPaintableMesh.UVIndex.UV1 })
        );
        target.ClearTexturesToColor(Color.Black);

        target.RenderSphere(new(Vector3.Zero, Color.White, 2, 0));

        Assert.Equal([0, 255, 255], new[] { 30, 66, 127 }.Select(x => (int)texture.renderTexture.Pixels[x * 4]));
        Assert.Equal(rightHalf, square.Mesh.Vertices.ToArray().Select(corner => corner.Uv));
        target.ReleaseAll();
        Assert.Same(own, square.Mesh);
    }

    /// <summary>Adds a square that uses half of the texture's width.</summary>
    private SceneObject AddSquare(ModelMaterial cover, float fromU, bool isIgnored)
    {
        ModelVertex[] corners =
        [
            .. ModelMesh
                .Square.Vertices.ToArray()
                .Select(corner => corner with { Uv = new(fromU + (corner.Uv.X / 2), corner.Uv.Y) }),
        ];
        SceneObject square = new("Square") { LocalPosition = new(10, 0, 0) };
        square.Add(new ModelRenderer(new ModelMesh(corners, [.. ModelMesh.Square.Indices]), cover));
        texture.meshes.Add(square.Add(new VxPaintableMesh { slots = [0], ignoreForRendering = isIgnored }));
        return square;
    }
}
