using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A corner of a drawn triangle, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct DrawVertex
{
    public Vector3 Position;
    public Vector2 Uv;

    /// <summary>Premultiplied RGBA bytes; an opacity of 0 with a colour lays light on light.</summary>
    public uint Color;

    /// <summary>Four half floats: a <see cref="ColorAdjustment"/>, or threshold and softness of a letter's edge.</summary>
    public ulong Adjustment;
}
