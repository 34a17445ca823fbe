namespace VxOptimize;

/// <summary>The players who take part, by their numbers from 0 to 99. <see cref="max"/> itself is excluded.</summary>
public sealed class BucketRange
{
    public int min { get; set; }

    public int max { get; set; } = 100;

    internal int count => max - min;

    public bool Contains(int bucket) => min <= bucket && bucket < max;
}
