namespace Corvella.Engine;

/// <summary>What a track of a clip changes of its node.</summary>
public enum PoseValue
{
    Position,
    Rotation,
    Scale,
}
