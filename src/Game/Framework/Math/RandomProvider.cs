using Corvella.Engine;

namespace VxMatch3;

/// <summary>The board's random source: draws from the generator of its host, so that a seed repeats a whole level.</summary>
public class RandomProvider
{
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

    /// <summary>Both ends are included.</summary>
    public virtual float Range(float min, float max) => Host.Current.Random.Range(min, max);

    /// <summary>The upper bound is excluded.</summary>
    public virtual int Range(int min, int max) => Host.Current.Random.Range(min, max);
}
