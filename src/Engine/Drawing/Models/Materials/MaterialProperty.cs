namespace Corvella.Engine;

/// <summary>A value that a material tells its shader: numbers in groups of one, three or four, or a texture.</summary>
internal sealed record MaterialProperty(string Name, int GroupSize, float[] Numbers, Texture? Texture = null)
{
    public bool IsTexture => GroupSize == 0;
}
