using System.Numerics;

namespace Corvella.Rooms;

/// <summary>One edge of a framed quadrilateral, and the frame's band along this edge.</summary>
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

    /// <summary>
    /// Texture coordinates of the frame's corners. The first digit is 0 at the edge's start and 1 at its end. The
    /// second is 0 inside and 1 outside.
    /// </summary>
    public Vector2 uv00,
        uv10,
        uv01,
        uv11;

    /// <summary>Texture coordinates of the band without the frame's corners; digits as in <see cref="uv00"/>.</summary>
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

    /// <param name="x">The progress along the edge, from 0 to 1.</param>
    /// <param name="y">The progress across the band, from 0 inside to 1 outside.</param>
    public readonly Vector3 GetVertexBorder(float x, float y) =>
        Vector3.Lerp(vertexInner, nextVertexInner, Math.Clamp(x, 0, 1))
        + (orthoDirection * borderWidth * Math.Clamp(y, 0, 1));

    public readonly Vector2 GetVertexBorderUV(float x, float y) =>
        borderUv00 + ((borderUv10 - borderUv00) * x) + ((borderUv01 - borderUv00) * y);
}
