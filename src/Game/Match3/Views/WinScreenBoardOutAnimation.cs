using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>How a board slides out after a win.</summary>
public sealed class WinScreenBoardOutAnimation
{
    public float duration { get; set; }
    public Vector3 offset { get; set; }
    public Curve? outCurve { get; set; }
}
