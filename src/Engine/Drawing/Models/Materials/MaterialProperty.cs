namespace Corvella.Engine;

/// <summary>
/// A value that a material gives to its shader: a texture, or numbers in groups of one, three or four. For a texture,
/// the group size is 0.
/// </summary>
internal sealed record MaterialProperty(string Name, int GroupSize, float[] Numbers, Texture? Texture = null)
{
    public bool IsTexture => GroupSize == 0;
}
