using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Builds the mesh of a picture between any four corners. The picture's borders become a frame around this area, with a
/// repeating band on each edge.
/// </summary>
public sealed class DistortedImageRenderer
{
    /// <summary>The edges in the order bottom, right, top, left.</summary>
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
        for (int i = 0; i < 4; i++)
        {
            AddBand(mesh, edges[i]);
        }

        for (int i = 0; i < 4; i++)
        {
            AddCorner(mesh, edges[i], edges[(i + 1) % 4]);
        }

        mesh.AddQuad(innerColor, (bl, edges[0].uv00), (br, edges[1].uv00), (tr, edges[2].uv00), (tl, edges[3].uv00));
    }

    /// <summary>
    /// Returns the point where the outer sides of two bands meet; <paramref name="outerEnd"/> if they are parallel.
    /// </summary>
    private static Vector3 Mitre(
        in VertexProperties edge,
        in VertexProperties next,
        Vector3 outerEnd,
        Vector3 nextOuterStart
    )
    {
        Vector3 direction = edge.directionToNext;
        float sine = Vector3.Dot(edge.orthoDirection, next.directionToNext);
        if (Math.Abs(sine) < 0.001f)
        {
            return outerEnd;
        }

        // The point on the first band's outer side nearest to nextOuterStart.
        Vector3 nextWidthAlongEdge = direction * next.borderWidth * Vector3.Dot(direction, next.orthoDirection);
        Vector3 nearest = outerEnd + nextWidthAlongEdge;

        // Nearest, nextOuterStart and the mitre form a right triangle. Rounding can make the root's argument negative.
        float cotangent = MathF.Sqrt(Math.Max(0, (1 / (sine * sine)) - 1));
        float nearestToMitre = Vector3.Distance(nextOuterStart, nearest) * cotangent;
        bool isSharpCorner = Vector3.Dot(direction, next.directionToNext) <= 0;
        return nearest + (direction * (isSharpCorner ? nearestToMitre : -nearestToMitre));
    }

    private void MeasureEdges(Sprite picture)
    {
        Rect middle = QuadMesh.MiddleOf(picture);
        Vector2 middleCorner = new(middle.Left, middle.Bottom);
        Vector2 tileSize = middle.Size * picture.Size * borderScale;
        Edges border = picture.Border;
        ReadOnlySpan<float> widths = [border.Bottom, border.Right, border.Top, border.Left];

        // The first corner also ends the last edge.
        ReadOnlySpan<Vector3> corners = [bl, br, tr, tl, bl];
        ReadOnlySpan<Vector2> pictureCorners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1), new(0, 0)];
        for (int i = 0; i < 4; i++)
        {
            bool isHorizontal = i % 2 == 0;
            float tileLength = isHorizontal ? tileSize.X : tileSize.Y;
            innerVertex[i].Init(corners[i], corners[i + 1], widths[i] * borderScale, tileLength);

            Vector2 outerStart = pictureCorners[i];
            Vector2 outerEnd = pictureCorners[i + 1];
            Vector2 innerStart = middleCorner + (outerStart * middle.Size);
            Vector2 innerEnd = middleCorner + (outerEnd * middle.Size);
            innerVertex[i].InitOuterUV(innerStart, innerEnd, outerStart, outerEnd);

            Vector2 axisAcrossBorder = isHorizontal ? Vector2.UnitY : Vector2.UnitX;
            Vector2 acrossBorder = (outerStart - innerStart) * axisAcrossBorder;
            innerVertex[i].InitBorderUV(innerStart, innerEnd, innerStart + acrossBorder, innerEnd + acrossBorder);
        }
    }

    /// <summary>Adds the band along one edge as a row of tiles. The last tile is cut to fit.</summary>
    private void AddBand(Mesh mesh, in VertexProperties edge)
    {
        float length = Vector3.Distance(edge.vertexInner, edge.nextVertexInner);
        float fullTile = edge.borderLength;
        bool hasTiles = fullTile > QuadMesh.Tiny;

        // A remainder below this length is a rounding error.
        float minTile = fullTile * 0.001f;
        for (float position = 0; hasTiles && length - position > minTile; position += fullTile)
        {
            float tile = Math.Min(fullTile, length - position);
            float from = position / length;
            float to = (position + tile) / length;
            float visiblePart = tile / fullTile;
            mesh.AddQuad(
                color,
                (edge.GetVertexBorder(from, y: 0), edge.borderUv00),
                (edge.GetVertexBorder(to, y: 0), edge.GetVertexBorderUV(visiblePart, y: 0)),
                (edge.GetVertexBorder(to, y: 1), edge.GetVertexBorderUV(visiblePart, y: 1)),
                (edge.GetVertexBorder(from, y: 1), edge.borderUv01)
            );
        }
    }

    private void AddCorner(Mesh mesh, in VertexProperties edge, in VertexProperties next)
    {
        Vector3 outerEnd = edge.GetVertexBorder(x: 1, y: 1);
        Vector3 nextOuterStart = next.GetVertexBorder(x: 0, y: 1);
        mesh.AddQuad(
            color,
            (edge.nextVertexInner, edge.borderUv10),
            (outerEnd, edge.borderUv11),
            (Mitre(edge, next, outerEnd, nextOuterStart), edge.uv11),
            (nextOuterStart, next.borderUv01)
        );
    }
}
