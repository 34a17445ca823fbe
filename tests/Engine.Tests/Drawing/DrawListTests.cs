using System.Numerics;

namespace Corvella.Engine.Tests.Drawing;

/// <summary>How sprites become quads and draw calls.</summary>
public class DrawListTests
{
    private static readonly Matrix4x4 Look = Matrix4x4.CreateOrthographic(10, 10, -1, 1);
    private readonly Texture[] pages = [Page(), Page(), Page()];

    [Fact]
    public void Pictures_that_do_not_overlap_share_a_draw_call()
    {
        DrawList list = Draw([(0, -3, -3), (1, 0, 0), (0, 3, 3), (1, -3, 3)]);

        Assert.Equal(2, list.Batches.Length);
    }

    [Fact]
    public void Overlapping_pictures_are_drawn_in_their_order()
    {
        // However the pictures are batched, the later of two that overlap must be drawn later.
        Random chance = new(5);
        for (int round = 0; round < 200; round++)
        {
            (int Page, float X, float Y)[] pictures = new (int, float, float)[30];
            for (int i = 0; i < pictures.Length; i++)
            {
                pictures[i] = (chance.Next(3), (chance.NextSingle() * 8) - 4, (chance.NextSingle() * 8) - 4);
            }

            List<int> order = PicturesInOrder(Draw(pictures));

            Assert.Equal(pictures.Length, order.Count);
            for (int later = 0; later < pictures.Length; later++)
            {
                for (int earlier = 0; earlier < later; earlier++)
                {
                    bool overlaps =
                        MathF.Abs(pictures[later].X - pictures[earlier].X) < 1
                        && MathF.Abs(pictures[later].Y - pictures[earlier].Y) < 1;
                    Assert.True(!overlaps || order.IndexOf(earlier) < order.IndexOf(later));
                }
            }
        }
    }

    [Fact]
    public void A_draw_list_recognises_an_unchanged_picture()
    {
        DrawList first = Draw([(0, 0, 0), (1, 2, 2)]);

        Assert.True(first.LooksLike(Draw([(0, 0, 0), (1, 2, 2)])));
        Assert.False(first.LooksLike(Draw([(0, 0, 0), (1, 2, 2.001f)])));
        Assert.False(first.LooksLike(Draw([(0, 0, 0), (2, 2, 2)])));
        pages[1].Version++;
        Assert.False(first.LooksLike(Draw([(0, 0, 0), (1, 2, 2)])));
    }

    [Theory]
    [InlineData(300, 200)]
    [InlineData(100, 60)]
    [InlineData(20, 10)]
    public void A_nine_slice_picture_keeps_its_borders_and_fills_its_frame(float width, float height)
    {
        Sprite panel = new(pages[0], new Rect(0, 0, 1, 1), new Vector2(100, 60)) { Border = new Edges(20, 15, 20, 15) };
        DrawList list = new();
        list.Begin(Look);
        list.Draw(panel, new Rect(0, 0, width, height), Matrix4x4.Identity, Tint.None);

        float area = 0;
        for (int quad = 0; quad < list.Vertices.Length; quad += 4)
        {
            Vector3 size = list.Vertices[quad + 2].Position - list.Vertices[quad].Position;
            Assert.True(size.X >= 0 && size.Y >= 0);
            area += size.X * size.Y;
        }

        Assert.Equal(width * height, area, 0.1f);
        Assert.Equal(Math.Min(20, width / 2), list.Vertices[1].Position.X, 0.001f);
        Assert.Equal(0, Vector2.Distance(new Vector2(0.2f, 0.25f), list.Vertices[2].Uv), 0.0001f);
    }

    private static Texture Page() => new(64, 64);

    /// <summary>Draws pictures of one unit at the given places, each with the texture of the given page.</summary>
    private DrawList Draw((int Page, float X, float Y)[] pictures)
    {
        DrawList list = new();
        list.Begin(Look);
        foreach ((int page, float x, float y) in pictures)
        {
            Sprite sprite = new(pages[page]);
            list.Draw(sprite, Rect.Around(new Vector2(x, y), Vector2.One), Matrix4x4.Identity, Tint.None);
        }

        list.Finish();
        return list;
    }

    /// <summary>Lists the numbers of the pictures in the order in which they are drawn.</summary>
    private static List<int> PicturesInOrder(DrawList list)
    {
        List<int> order = [];
        for (int i = 0; i < list.Indices.Length; i += 6)
        {
            order.Add(list.Indices[i] / 4);
        }

        return order;
    }
}
