namespace Corvella.Engine;

/// <summary>A seeded generator of numbers: the same seed gives the same numbers on every machine.</summary>
public sealed class RandomSource
{
    private ulong state;
    private int seed;

    public RandomSource(int seed) => Seed = seed;

    /// <summary>
    /// The last seed that was set. Setting a seed, even the same, starts its sequence from the beginning.
    /// </summary>
    public int Seed
    {
        get => seed;
        set
        {
            seed = value;
            state = (uint)value;
            Next();
        }
    }

    /// <summary>
    /// Returns a whole number of at least <paramref name="min"/> and below <paramref name="maxExcluded"/>.
    /// </summary>
    public int Range(int min, int maxExcluded) =>
        maxExcluded <= min ? min : (int)(min + (long)(((ulong)Next() * (ulong)((long)maxExcluded - min)) >> 32));

    /// <summary>Returns a number between the two, which are both possible.</summary>
    public float Range(float min, float maxIncluded) => min + ((maxIncluded - min) * ((Next() >> 8) / (float)0xFFFFFF));

    /// <summary>
    /// Returns the next 32 random bits. A constant is added to the state, and the bits of the sum are mixed.
    /// </summary>
    private uint Next()
    {
        state += 0x9E3779B97F4A7C15;
        ulong mixed = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return (uint)((mixed ^ (mixed >> 31)) >> 32);
    }
}
