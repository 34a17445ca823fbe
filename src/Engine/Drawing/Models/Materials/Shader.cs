namespace Corvella.Engine;

/// <summary>
/// A program that colours models: "shaders/name.fs" of the assets, with "name.vs" or else the common "model.vs".
/// "name+WORD" is the same with WORD defined in its fragment shader. The README of that folder says what a shader is told.
/// </summary>
public sealed record Shader(string Name, string VertexCode, string FragmentCode)
{
    /// <summary>The shader of that name. A missing one is told in the log, and what it covers isn't drawn.</summary>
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
