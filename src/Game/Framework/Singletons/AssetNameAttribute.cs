namespace Corvella.Framework;

/// <summary>
/// Gives the file name of an <see cref="AssetSingleton{T}"/>, if it isn't the full name of the class.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetNameAttribute(string name) : Attribute
{
    public string Name => name;
}
