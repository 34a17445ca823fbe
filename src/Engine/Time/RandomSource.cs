namespace Corvella.Engine;

/// <summary>A seeded generator of numbers: the same seed gives the same numbers on every machine.</summary>
public sealed class RandomSource
{
    private ulong state;
    private int seed;

    public RandomSource(int seed) => Seed = seed;

    /// <summary>The last seed that was set. Setting it, even to the same value, starts a sequence again.</summary>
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
    public int Range(int min, int maxExcluded)
    {
        if (maxExcluded <= min)
        {
            return min;
        }

        // The length is multiplied by a fraction below 1: the random bits divided by 2^32.
        ulong length = (ulong)((long)maxExcluded - min);
        ulong offset = (Next() * length) >> 32;
        return (int)(min + (long)offset);
    }

    /// <summary>Returns a number between two limits, which are included.</summary>
    public float Range(float min, float maxIncluded)
    {
        // A float has space for 24 random bits.
        float fraction = (Next() >> 8) / (float)0xFFFFFF;
        return min + ((maxIncluded - min) * fraction);
    }

    /// <summary>Returns the next 32 random bits, with the SplitMix64 algorithm.</summary>
    private uint Next()
    {
        state += 0x9E3779B97F4A7C15;
        ulong mixed = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return (uint)((mixed ^ (mixed >> 31)) >> 32);
    }
}
