namespace Corvella.Engine;

/// <summary>The values of a node that a clip can change.</summary>
public enum PoseValue
{
    Position,
    Rotation,
    Scale,
}
