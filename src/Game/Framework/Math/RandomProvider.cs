using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// The random numbers of the board. They come from the host's generator, so the same seed repeats a whole level.
/// </summary>
public class RandomProvider
{
    /// <summary>The seed that was last set. The game reads <see cref="seed"/> instead.</summary>
    public int internalSeed;

    public virtual int seed
    {
        get => Host.Current.Random.Seed;
        set
        {
            Host.Current.Random.Seed = value;
            internalSeed = value;
        }
    }

    public virtual void Init() => internalSeed = seed;

    /// <summary>Returns a number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public virtual float Range(float min, float max) => Host.Current.Random.Range(min, max);

    /// <summary>Returns a whole number from <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public virtual int Range(int min, int max) => Host.Current.Random.Range(min, max);
}
