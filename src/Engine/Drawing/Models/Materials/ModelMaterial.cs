using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>What covers a solid mesh: a shader and the values of its uniforms, by their names. One that isn't set is 0.</summary>
public sealed class ModelMaterial(Shader? shader)
{
    /// <summary>The property that numbers a stencil, from 1 to 255; see <see cref="MaskRole"/>.</summary>
    public const string Stencil = "_Stencil";

    private List<MaterialProperty> properties = [];
    private int changes;

    public string Name { get; init; } = "";

    public Shader? Shader => shader;

    public Sides Sides { get; init; }

    public Blending Blending { get; init; }

    /// <summary>Solid things are drawn first, then sheer, then erasing ones; among each a lower order comes first.</summary>
    public int Order { get; set; }

    /// <summary>Whether it cuts its stencil, wherever nothing solid stands before it, or is cut by that stencil.</summary>
    public MaskRole MaskRole { get; init; }

    /// <summary>Covers the same triangles once more, as an outline does.</summary>
    public ModelMaterial? NextPass { get; init; }

    internal ReadOnlySpan<MaterialProperty> Properties => CollectionsMarshal.AsSpan(properties);

    /// <summary>Where in the world its texture has changed, if it has only one and that one knows.</summary>
    internal Bounds? RepaintedAt
    {
        get
        {
            (int textures, Bounds? place) = (0, null);
            foreach (MaterialProperty property in properties)
            {
                if (property.Texture is { } texture)
                {
                    (textures, place) = (textures + 1, (texture as PixelTexture)?.ChangedAt);
                }
            }

            return textures == 1 ? place : null;
        }
    }

    /// <summary>Differs whenever a value or the content of a texture does.</summary>
    internal (int Values, int Textures) Version
    {
        get
        {
            int textures = 0;
            foreach (MaterialProperty property in properties)
            {
                textures += property.Texture?.Version ?? 0;
            }

            return (changes, textures);
        }
    }

    public ModelMaterial Set(string name, float value) => Set(name, 1, [value]);

    public ModelMaterial Set(string name, Vector3 value) => Set(name, 3, [value.X, value.Y, value.Z]);

    public ModelMaterial Set(string name, Vector4 value) => Set(name, 4, [value.X, value.Y, value.Z, value.W]);

    /// <summary>For a uniform of four numbers; they aren't premultiplied.</summary>
    public ModelMaterial Set(string name, Color value) => Set(name, 4, [value.R, value.G, value.B, value.A]);

    public ModelMaterial Set(string name, ReadOnlySpan<float> values) => Set(name, 1, values);

    public ModelMaterial Set(string name, ReadOnlySpan<Vector4> values) =>
        Set(name, 4, MemoryMarshal.Cast<Vector4, float>(values));

    /// <summary>No texture reads as white.</summary>
    public ModelMaterial Set(string name, Texture? texture)
    {
        if (Find(name) is not { IsTexture: true } known || known.Texture != texture)
        {
            Put(new MaterialProperty(name, 0, [], texture));
        }

        return this;
    }

    /// <summary>The numbers of a property; none when it isn't set.</summary>
    public ReadOnlySpan<float> NumbersOf(string name) => Find(name)?.Numbers;

    public Texture? TextureOf(string name) => Find(name)?.Texture;

    /// <summary>A material that looks the same and changes on its own.</summary>
    public ModelMaterial Copy()
    {
        ModelMaterial copy = (ModelMaterial)MemberwiseClone();
        copy.properties = properties.ConvertAll(property => property with { Numbers = [.. property.Numbers] });
        return copy;
    }

    internal MaterialProperty? Find(string name)
    {
        foreach (MaterialProperty property in properties)
        {
            if (property.Name == name)
            {
                return property;
            }
        }

        return null;
    }

    private ModelMaterial Set(string name, int groupSize, ReadOnlySpan<float> numbers)
    {
        if (Find(name) is not { } known || known.GroupSize != groupSize || known.Numbers.Length != numbers.Length)
        {
            Put(new MaterialProperty(name, groupSize, numbers.ToArray()));
        }
        else if (!numbers.SequenceEqual(known.Numbers))
        {
            numbers.CopyTo(known.Numbers);
            changes++;
        }

        return this;
    }

    private void Put(MaterialProperty property)
    {
        properties.RemoveAll(old => old.Name == property.Name);
        properties.Add(property);
        changes++;
    }
}
