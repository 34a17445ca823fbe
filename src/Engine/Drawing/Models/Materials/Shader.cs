namespace Corvella.Engine;

/// <summary>
/// A program that colours models: "shaders/name.fs" in the assets, with "name.vs" or, if that is missing, the common
/// "model.vs". "name+WORD" is the same shader with WORD defined in its fragment code. The README of that folder lists
/// the uniforms.
/// </summary>
public sealed record Shader(string Name, string VertexCode, string FragmentCode)
{
    /// <summary>
    /// Returns the shader with this name. If it is missing, this is logged, and models with this shader aren't drawn.
    /// </summary>
    public static Shader? Find(string name) => Host.Current.Assets.Load<Shader>(name);

    internal static Shader? Read(string folder, string name)
    {
        if (name.Split('+') is [string plain, string word])
        {
            Shader? whole = Read(folder, plain);
            int firstLine = whole?.FragmentCode.IndexOf('\n') ?? 0;
            return whole is null
                ? null
                : new Shader(name, whole.VertexCode, whole.FragmentCode.Insert(firstLine + 1, $"#define {word}\n"));
        }

        string? CodeOf(string file) =>
            Path.Combine(folder, file) is var path && File.Exists(path) ? File.ReadAllText(path) : null;

        return CodeOf($"{name}.fs") is { } fragment && (CodeOf($"{name}.vs") ?? CodeOf("model.vs")) is { } vertex
            ? new Shader(name, vertex, fragment)
            : null;
    }
}
