namespace Corvella.Engine;

/// <summary>When a change is fast and when it is slow.</summary>
public enum Ease
{
    /// <summary>Fast at the start, slow at the end.</summary>
    Out,

    /// <summary>Slow at the start, fast at the end.</summary>
    In,

    /// <summary>Slow at the start and at the end.</summary>
    Both,
}
