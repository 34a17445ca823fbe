using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// A corner of a model's triangle, as the graphics card reads it. The colour is RGBA, with red in the lowest byte.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct ModelVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, uint Color = uint.MaxValue);
