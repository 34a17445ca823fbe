namespace VxOptimize;

/// <summary>Which of the numbers 0 to 99 take part; <see cref="max"/> itself doesn't.</summary>
public sealed class BucketRange
{
    public int min { get; set; }

    public int max { get; set; } = 100;

    internal int count => max - min;

    public bool Contains(int bucket) => min <= bucket && bucket < max;
}
