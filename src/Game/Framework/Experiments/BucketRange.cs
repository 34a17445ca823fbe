namespace VxOptimize;

/// <summary>The buckets that take part in an experiment. Each player has a random bucket from 0 to 99.</summary>
public sealed class BucketRange
{
    public int min { get; set; }

    /// <summary>The first bucket after the range.</summary>
    public int max { get; set; } = 100;

    internal int count => max - min;

    public bool Contains(int bucket) => min <= bucket && bucket < max;
}
