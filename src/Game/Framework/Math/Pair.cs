namespace Corvella.Framework;

/// <summary>Two values. The game uses tuples instead.</summary>
public sealed class Pair<T1, T2>(T1 first, T2 second)
{
    public T1 first { get; set; } = first;

    public T2 second { get; set; } = second;
}
