using System.Numerics;

namespace Corvella.Rooms;

/// <summary>One edge of a framed quadrilateral, with the band of the picture that runs along its outer side.</summary>
public struct VertexProperties
{
    public Vector3 vertexInner;
    public Vector3 nextVertexInner;
    public Vector3 directionToNext;

    /// <summary>Points outwards if the corners are in anticlockwise order.</summary>
    public Vector3 orthoDirection;
    public float borderWidth;

    /// <summary>The length after which the band's picture repeats.</summary>
    public float borderLength;

    /// <summary>The picture's corners at the edge's start (0x) and end (1x), inside (x0) and outside (x1).</summary>
    public Vector2 uv00,
        uv10,
        uv01,
        uv11;

    /// <summary>The corners of the band in the picture, numbered in the same way.</summary>
    public Vector2 borderUv00,
        borderUv10,
        borderUv01,
        borderUv11;

    public void Init(Vector3 currentPos, Vector3 nextPos, float width, float length)
    {
        vertexInner = currentPos;
        nextVertexInner = nextPos;
        borderWidth = width;
        borderLength = length;
        directionToNext = QuadMesh.Direction(currentPos, nextPos);
        orthoDirection = QuadMesh.RightOf(directionToNext);
    }

    public void InitOuterUV(Vector2 at00, Vector2 at10, Vector2 at01, Vector2 at11)
    {
        uv00 = at00;
        uv10 = at10;
        uv01 = at01;
        uv11 = at11;
    }

    public void InitBorderUV(Vector2 at00, Vector2 at10, Vector2 at01, Vector2 at11)
    {
        borderUv00 = at00;
        borderUv10 = at10;
        borderUv01 = at01;
        borderUv11 = at11;
    }

    /// <param name="x">Along the edge, from 0 to 1.</param>
    /// <param name="y">Across the band, from the quadrilateral at 0 to the outside at 1.</param>
    public readonly Vector3 GetVertexBorder(float x, float y) =>
        Vector3.Lerp(vertexInner, nextVertexInner, Math.Clamp(x, 0, 1))
        + (orthoDirection * borderWidth * Math.Clamp(y, 0, 1));

    public readonly Vector2 GetVertexBorderUV(float x, float y) =>
        borderUv00 + ((borderUv10 - borderUv00) * x) + ((borderUv01 - borderUv00) * y);
}
