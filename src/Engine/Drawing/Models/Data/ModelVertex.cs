using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A corner of a model's triangle for the graphics card. Red is the colour's lowest byte.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct ModelVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, uint Color = uint.MaxValue);
