using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Draws a picture with borders between any four corners. The borders become a frame around them, which repeats along
/// each edge and is mitred at the corners.
/// </summary>
public sealed class DistortedImageRenderer
{
    private readonly VertexProperties[] innerVertex = new VertexProperties[4];

    public Sprite? sprite { get; set; }

    /// <summary>The colour of the frame.</summary>
    public Color color { get; set; }

    public Color innerColor { get; set; }

    /// <summary>The size of one unit of the picture, in units of the mesh.</summary>
    public float borderScale { get; set; } = 1;

    public Vector3 bl { get; set; }
    public Vector3 br { get; set; }
    public Vector3 tr { get; set; }
    public Vector3 tl { get; set; }

    /// <summary>Returns where a sprite is on its texture.</summary>
    public static Rect GetUVs(Sprite sprite) => sprite.Region;

    /// <summary>Fills the mesh with the picture. Without a sprite, the mesh is empty.</summary>
    public void PopulateMesh(Mesh mesh)
    {
        mesh.Clear();
        if (sprite is null)
        {
            return;
        }

        MeasureEdges(sprite);
        VertexProperties[] edges = innerVertex;
        foreach (ref readonly VertexProperties edge in edges.AsSpan())
        {
            AddBand(mesh, edge);
        }

        for (int i = 0; i < 4; i++)
        {
            AddCorner(mesh, edges[i], edges[(i + 1) % 4]);
        }

        mesh.AddQuad(innerColor, (bl, edges[0].uv00), (br, edges[1].uv00), (tr, edges[2].uv00), (tl, edges[3].uv00));
    }

    /// <summary>Returns where the outer sides of two bands meet; if parallel, the end of the first band.</summary>
    private static Vector3 Mitre(in VertexProperties edge, in VertexProperties next, Vector3 end, Vector3 start)
    {
        Vector3 along = edge.directionToNext;
        Vector3 foot = end + (along * next.borderWidth * Vector3.Dot(along, next.orthoDirection));
        float k = Vector3.Dot(edge.orthoDirection, next.directionToNext);
        if (Math.Abs(k) < 0.001f)
        {
            return end;
        }

        // At a right angle, rounding can make the number under the root negative.
        float rest = Vector3.Distance(start, foot) * MathF.Sqrt(Math.Max(0, (1 / (k * k)) - 1));
        return foot + (along * (Vector3.Dot(along, next.directionToNext) <= 0 ? rest : -rest));
    }

    private void MeasureEdges(Sprite picture)
    {
        Rect middle = QuadMesh.MiddleOf(picture);
        Vector2 tile = middle.Size * picture.Size * borderScale;
        Edges border = picture.Border;
        ReadOnlySpan<Vector3> corners = [bl, br, tr, tl, bl];
        ReadOnlySpan<float> widths = [border.Bottom, border.Right, border.Top, border.Left];
        ReadOnlySpan<Vector2> outer = [new(0, 0), new(1, 0), new(1, 1), new(0, 1), new(0, 0)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 start = new Vector2(middle.Left, middle.Bottom) + (outer[i] * middle.Size);
            Vector2 end = new Vector2(middle.Left, middle.Bottom) + (outer[i + 1] * middle.Size);
            bool isLevel = i % 2 == 0;
            Vector2 across = (outer[i] - start) * (isLevel ? Vector2.UnitY : Vector2.UnitX);
            innerVertex[i].Init(corners[i], corners[i + 1], widths[i] * borderScale, isLevel ? tile.X : tile.Y);
            innerVertex[i].InitOuterUV(start, end, outer[i], outer[i + 1]);
            innerVertex[i].InitBorderUV(start, end, start + across, end + across);
        }
    }

    /// <summary>Adds the frame along one edge as a row of tiles. The last tile is cut to fit.</summary>
    private void AddBand(Mesh mesh, in VertexProperties edge)
    {
        float length = Vector3.Distance(edge.vertexInner, edge.nextVertexInner);
        float tile = edge.borderLength;
        for (float done = 0; tile > QuadMesh.Tiny && length - done > tile * 0.001f; done += tile)
        {
            float piece = Math.Min(tile, length - done);
            float from = done / length;
            float to = (done + piece) / length;
            float shown = piece / tile;
            mesh.AddQuad(
                color,
                (edge.GetVertexBorder(from, 0), edge.borderUv00),
                (edge.GetVertexBorder(to, 0), edge.GetVertexBorderUV(shown, 0)),
                (edge.GetVertexBorder(to, 1), edge.GetVertexBorderUV(shown, 1)),
                (edge.GetVertexBorder(from, 1), edge.borderUv01)
            );
        }
    }

    private void AddCorner(Mesh mesh, in VertexProperties edge, in VertexProperties next)
    {
        Vector3 end = edge.GetVertexBorder(1, 1);
        Vector3 start = next.GetVertexBorder(0, 1);
        mesh.AddQuad(
            color,
            (edge.nextVertexInner, edge.borderUv10),
            (end, edge.borderUv11),
            (Mitre(edge, next, end, start), edge.uv11),
            (start, next.borderUv01)
        );
    }
}
