namespace Corvella.Engine;

/// <summary>Two ends between which looks draw by lot; a plain number stands for both.</summary>
public readonly record struct Between(float Low, float High)
{
    public static implicit operator Between(float value) => new(value, value);

    /// <summary>Looks have their own chance: it never touches the game's.</summary>
    public float Draw() => Low + ((High - Low) * Random.Shared.NextSingle());
}
