namespace Corvella.Engine;

/// <summary>Widths along the four sides of a picture.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public static readonly Edges None;

    public Edges(float all)
        : this(all, all, all, all) { }
}
