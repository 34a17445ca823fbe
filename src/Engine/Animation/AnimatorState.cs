namespace Corvella.Engine;

/// <summary>
/// A named movement. Its pose is called with values that rise from 0 to 1 during its duration in seconds.
/// </summary>
public sealed record AnimatorState(string Name, float Duration, Action<float>? Pose = null)
{
    public bool Loops { get; init; }

    /// <summary>The name of the state that follows; if null, the last pose stays.</summary>
    public string? Next { get; init; }

    /// <summary>The word with which <see cref="Animator.SetTrigger"/> starts this state.</summary>
    public string? Trigger { get; init; }

    /// <summary>Frames a second, for callers that know a moment of the movement by its frame.</summary>
    public float FrameRate { get; init; } = 30;
}
