namespace Corvella.Framework;

/// <summary>Chance for looks alone: never seeded, so that nothing that counts may draw from it.</summary>
public static class AnimRandom
{
    public static Random random => Random.Shared;

    public static float Range(float min, float max) => min + ((max - min) * random.NextSingle());

    /// <summary>A whole number from <paramref name="min"/> up to but without <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => (int)MathF.Floor(((max - min) * random.NextSingle()) + min);
}
