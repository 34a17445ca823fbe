using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <content>The bubble's triangles: a fan for each corner, a strip for each side, a quad in the middle.</content>
public sealed partial class BubbleImage
{
    private readonly VertexProperties[] corners = new VertexProperties[4];

    /// <summary>Fills the mesh with a bubble of the frame's size.</summary>
    public void Build(Mesh into, Rect frame)
    {
        into.Clear();
        if (Sprite is null)
        {
            return;
        }

        GetVertexPropertiesList(Sprite, frame);
        for (int corner = 0; corner < 4; corner++)
        {
            int centre = Add(into, corners[corner].vertexInner, corners[corner].uvInner);
            AddRim(into, centre, corner, isNextSide: true);
            AddRim(into, centre, corner, isNextSide: false);
        }

        for (int side = 0; side < 4; side++)
        {
            AddStrip(into, side);
        }

        foreach (VertexProperties corner in corners)
        {
            Add(into, corner.vertexInner, corner.uvInner);
        }

        CloseQuad(into);
    }

    private static int Add(Mesh into, Vector2 position, Vector2 uv)
    {
        into.Vertices.Add(new Vector3(position, 0));
        into.Uv.Add(uv);
        return into.Vertices.Count - 1;
    }

    private static void CloseQuad(Mesh into)
    {
        int first = into.Vertices.Count - 4;
        into.Triangles.AddRange(first, first + 1, first + 2, first + 2, first + 3, first);
    }

    /// <summary>Moves an inner point straight out to the edge. Sides with an even number run along x.</summary>
    private static Vector2 OnEdge(int side, Vector2 within, Vector2 outer) =>
        side % 2 == 0 ? new Vector2(within.X, outer.Y) : new Vector2(outer.X, within.Y);

    /// <summary>Fills <see cref="corners"/>, anticlockwise from the lower left. Side 0 begins at corner 0.</summary>
    private void GetVertexPropertiesList(Sprite sprite, Rect frame)
    {
        Edges border = sprite.Border;
        Set(0, new(0, 0), new(border.Left, border.Bottom), bottomLeft);
        Set(1, new(1, 0), new(-border.Right, border.Bottom), bottomRight);
        Set(2, new(1, 1), new(-border.Right, -border.Top), topRight);
        Set(3, new(0, 1), new(border.Left, -border.Top), topLeft);

        void Set(int index, Vector2 uv, Vector2 inwards, VertexSettings settings)
        {
            Vector2 outer = new Vector2(frame.Left, frame.Bottom) + (uv * frame.Size);
            float ofWidth = frame.Width == 0 ? 0 : Math.Clamp(Math.Abs(inwards.X) / frame.Width, 0, 1);
            float ofHeight = frame.Height == 0 ? 0 : Math.Clamp(Math.Abs(inwards.Y) / frame.Height, 0, 1);
            (float prevT, float nextT) = index % 2 == 0 ? (ofHeight, ofWidth) : (ofWidth, ofHeight);
            corners[index] = new(outer + inwards, outer, uv, uv + (inwards / sprite.Size), prevT, nextT, settings);
        }
    }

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

    /// <summary>Adds the half of a corner that lies on the side after it, or on the side before it.</summary>
    private void AddRim(Mesh into, int centre, int index, bool isNextSide)
    {
        VertexProperties corner = corners[index];
        int side = isNextSide ? index : (index + 3) % 4;
        for (int i = 0; i <= sideSubdivisions; i++)
        {
            float share = i / (float)Math.Max(1, sideSubdivisions);
            Vector2 point = OnSide(side, isNextSide ? corner.nextT * share : 1 - (corner.prevT * share));
            float scale = float.Lerp(
                corner.settings.maxScale,
                1,
                Math.Clamp(corner.settings.scaleCurve.At(share), 0, 1)
            );
            Vector2 uv = OnEdge(side, Vector2.Lerp(corner.uvOuter, corner.uvInner, share), corner.uvOuter);
            int added = Add(into, Vector2.Lerp(corner.vertexInner, point, scale), uv);
            if (i > 0)
            {
                into.Triangles.AddRange(centre, added - 1, added);
            }
        }
    }

    private void AddStrip(Mesh into, int side)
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
            CloseQuad(into);
        }

        Vector2 InnerUv(float share) => Vector2.Lerp(from.uvInner, to.uvInner, share);

        void AddInner(float share) => Add(into, Vector2.Lerp(from.vertexInner, to.vertexInner, share), InnerUv(share));

        void AddOuter(float share) =>
            Add(
                into,
                OnSide(side, float.Lerp(from.nextT, 1 - to.prevT, share)),
                OnEdge(side, InnerUv(share), from.uvOuter)
            );
    }

    /// <summary>A corner: its outer point, the inner one where the borders meet, and its shares of two sides.</summary>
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
