using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A corner of a drawn triangle, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct DrawVertex
{
    public Vector3 Position;
    public Vector2 Uv;

    /// <summary>Premultiplied RGBA bytes. A colour with an opacity of 0 is added to the colours behind it.</summary>
    public uint Color;

    /// <summary>Four half floats: a <see cref="ColorAdjustment"/>, or a letter's edge and its softness.</summary>
    public ulong Adjustment;
}
