namespace Corvella.Engine;

/// <summary>How a change is spread over its time.</summary>
public enum Ease
{
    /// <summary>Fast first.</summary>
    Out,

    /// <summary>Slow first.</summary>
    In,
    Both,
}
