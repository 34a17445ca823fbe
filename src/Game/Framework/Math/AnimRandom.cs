namespace Corvella.Framework;

/// <summary>Random numbers for animations. They aren't seeded, so the rules of the game must not use them.</summary>
public static class AnimRandom
{
    public static Random random => Random.Shared;

    public static float Range(float min, float max) => min + ((max - min) * random.NextSingle());

    /// <summary>Returns a whole number from <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => (int)MathF.Floor(((max - min) * random.NextSingle()) + min);
}
