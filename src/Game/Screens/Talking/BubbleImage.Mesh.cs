using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <content>
/// The bubble's triangles: a fan for each corner, a strip for each side, a quad in the middle. Corners and sides are
/// numbered anticlockwise, from the lower left corner and the lower side.
/// </content>
public sealed partial class BubbleImage
{
    private readonly VertexProperties[] corners = new VertexProperties[4];

    /// <summary>Fills the mesh with a bubble of the frame's size.</summary>
    public void Build(Mesh target, Rect frame)
    {
        target.Clear();
        if (Sprite is null)
        {
            return;
        }

        GetVertexPropertiesList(Sprite, frame);
        for (int corner = 0; corner < 4; corner++)
        {
            int centre = Add(target, corners[corner].vertexInner, corners[corner].uvInner);
            AddHalfFan(target, centre, corner, isNextSide: true);
            AddHalfFan(target, centre, corner, isNextSide: false);
        }

        for (int side = 0; side < 4; side++)
        {
            AddStrip(target, side);
        }

        // The middle.
        foreach (VertexProperties corner in corners)
        {
            Add(target, corner.vertexInner, corner.uvInner);
        }

        CloseQuad(target);
    }

    private static int Add(Mesh target, Vector2 position, Vector2 uv)
    {
        target.Vertices.Add(new Vector3(position, 0));
        target.Uv.Add(uv);
        return target.Vertices.Count - 1;
    }

    /// <summary>Connects the last four vertices.</summary>
    private static void CloseQuad(Mesh target)
    {
        int first = target.Vertices.Count - 4;
        target.Triangles.AddRange(first, first + 1, first + 2, first + 2, first + 3, first);
    }

    private static bool IsHorizontal(int side) => side % 2 == 0;

    /// <summary>Moves a texture coordinate straight out to the side's edge.</summary>
    private static Vector2 MoveToEdge(int side, Vector2 uv, Vector2 corner) =>
        IsHorizontal(side) ? new Vector2(uv.X, corner.Y) : new Vector2(corner.X, uv.Y);

    /// <summary>Fills <see cref="corners"/>.</summary>
    private void GetVertexPropertiesList(Sprite sprite, Rect frame)
    {
        Edges border = sprite.Border;
        Set(0, uv: new(0, 0), toInnerPoint: new(border.Left, border.Bottom), bottomLeft);
        Set(1, uv: new(1, 0), toInnerPoint: new(-border.Right, border.Bottom), bottomRight);
        Set(2, uv: new(1, 1), toInnerPoint: new(-border.Right, -border.Top), topRight);
        Set(3, uv: new(0, 1), toInnerPoint: new(border.Left, -border.Top), topLeft);

        void Set(int index, Vector2 uv, Vector2 toInnerPoint, VertexSettings settings)
        {
            Vector2 outer = new Vector2(frame.Left, frame.Bottom) + (uv * frame.Size);
            float partOfWidth = frame.Width == 0 ? 0 : Math.Clamp(Math.Abs(toInnerPoint.X) / frame.Width, 0, 1);
            float partOfHeight = frame.Height == 0 ? 0 : Math.Clamp(Math.Abs(toInnerPoint.Y) / frame.Height, 0, 1);
            bool isNextSideHorizontal = IsHorizontal(side: index);
            corners[index] = new VertexProperties(
                vertexInner: outer + toInnerPoint,
                vertexOuter: outer,
                uvOuter: uv,
                uvInner: uv + (toInnerPoint / sprite.Size),
                prevT: isNextSideHorizontal ? partOfHeight : partOfWidth,
                nextT: isNextSideHorizontal ? partOfWidth : partOfHeight,
                settings
            );
        }
    }

    /// <summary>Returns a point on the curve of a side.</summary>
    /// <param name="t">From the side's first corner (0) to the second one (1).</param>
    private Vector2 OnSide(int side, float t)
    {
        VertexProperties from = corners[side];
        VertexProperties to = corners[(side + 1) % 4];
        return VxMath.CubicBezier(
            from.vertexOuter,
            VertexSettings.ToLocalControlPoint(from.vertexOuter, to.vertexOuter, from.settings.controlPoint2),
            VertexSettings.ToLocalControlPoint(to.vertexOuter, from.vertexOuter, to.settings.controlPoint1),
            to.vertexOuter,
            t
        );
    }

    /// <summary>Adds the half of a corner that lies on the next side, or on the previous one.</summary>
    /// <param name="centre">The vertex that all triangles share.</param>
    private void AddHalfFan(Mesh target, int centre, int index, bool isNextSide)
    {
        VertexProperties corner = corners[index];
        int previousSide = (index + 3) % 4;
        int side = isNextSide ? index : previousSide;
        for (int i = 0; i <= sideSubdivisions; i++)
        {
            // From the corner (0) to the side's strip (1).
            float progress = i / (float)Math.Max(1, sideSubdivisions);

            // The next side starts at this corner. The previous side ends here.
            float t = isNextSide ? corner.nextT * progress : 1 - (corner.prevT * progress);
            Vector2 edge = OnSide(side, t);

            // The edge is scaled around the inner point: by maxScale at the corner, and by 1 at the strip.
            float scaleProgress = Math.Clamp(corner.settings.scaleCurve.At(progress), 0, 1);
            float scale = float.Lerp(corner.settings.maxScale, 1, scaleProgress);
            Vector2 position = Vector2.Lerp(corner.vertexInner, edge, scale);

            Vector2 uvOnDiagonal = Vector2.Lerp(corner.uvOuter, corner.uvInner, progress);
            Vector2 uv = MoveToEdge(side, uvOnDiagonal, corner.uvOuter);
            int added = Add(target, position, uv);
            if (i > 0)
            {
                target.Triangles.AddRange(centre, added - 1, added);
            }
        }
    }

    /// <summary>Adds the quads between the two corners of a side.</summary>
    private void AddStrip(Mesh target, int side)
    {
        VertexProperties from = corners[side];
        VertexProperties to = corners[(side + 1) % 4];
        for (int i = 0; i < iterations; i++)
        {
            float start = i / (float)iterations;
            float end = (i + 1f) / iterations;
            AddInner(start);
            AddOuter(start);
            AddOuter(end);
            AddInner(end);
            CloseQuad(target);
        }

        Vector2 InnerUv(float progress) => Vector2.Lerp(from.uvInner, to.uvInner, progress);

        void AddInner(float progress) =>
            Add(target, Vector2.Lerp(from.vertexInner, to.vertexInner, progress), InnerUv(progress));

        void AddOuter(float progress)
        {
            Vector2 position = OnSide(side, float.Lerp(from.nextT, 1 - to.prevT, progress));
            Add(target, position, MoveToEdge(side, InnerUv(progress), from.uvOuter));
        }
    }

    /// <summary>
    /// A corner of the frame, and its inner point, where the borders meet. `prevT` and `nextT` say how much of each
    /// side belongs to the corner.
    /// </summary>
    private readonly record struct VertexProperties(
        Vector2 vertexInner,
        Vector2 vertexOuter,
        Vector2 uvOuter,
        Vector2 uvInner,
        float prevT,
        float nextT,
        VertexSettings settings
    );
}
