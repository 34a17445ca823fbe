namespace Corvella.Engine;

/// <summary>A named movement: its pose runs from 0 to 1 over its seconds.</summary>
public sealed record AnimatorState(string Name, float Duration, Action<float>? Pose = null)
{
    public bool Loops { get; init; }

    /// <summary>The state that follows by itself; none holds the last pose.</summary>
    public string? Next { get; init; }

    /// <summary>The word that starts it, for callers who don't know the states.</summary>
    public string? Trigger { get; init; }

    /// <summary>For moments that are given as a frame of the movement.</summary>
    public float FrameRate { get; init; } = 30;
}
