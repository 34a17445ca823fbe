using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>How a board would slide in. Unused: a new board is shown at once.</summary>
public sealed class WinScreenBoardInAnimation
{
    public float duration { get; set; }
    public Vector3 offset { get; set; }
    public Vector3 scale { get; set; } = Vector3.One;
    public Curve? curve { get; set; }
}
