namespace Corvella.Framework;

/// <summary>Names the file of an <see cref="AssetSingleton{T}"/> outright, in place of its class's full name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetNameAttribute(string name) : Attribute
{
    public string Name => name;
}
