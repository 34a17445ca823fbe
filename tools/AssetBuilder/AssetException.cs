namespace Corvella.AssetBuilder;

/// <summary>
/// Reports a missing or broken asset. The message has the format that the build shows as an error with file and line.
/// </summary>
public sealed class AssetException(string file, int line, string reason)
    : Exception($"{file}({Math.Max(line, 1)}): error ASSET: {reason}")
{
    public AssetException(string file, string reason)
        : this(file, 1, reason) { }
}
