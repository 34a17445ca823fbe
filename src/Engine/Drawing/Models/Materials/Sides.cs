namespace Corvella.Engine;

/// <summary>Which sides of a model's triangles are drawn.</summary>
public enum Sides
{
    Front,
    Back,
    Both,
}
