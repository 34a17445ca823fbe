namespace Corvella.Engine;

/// <summary>
/// A program that colours models. Its code is in the assets: "shaders/name.fs", with "name.vs" or, if there is no such
/// file, "model.vs". "name+WORD" is the same shader with WORD defined in its fragment code. The folder's README lists
/// the uniforms.
/// </summary>
public sealed record Shader(string Name, string VertexCode, string FragmentCode)
{
    /// <summary>Returns the shader with this name. If there is none, logs this and returns null.</summary>
    public static Shader? Find(string name) => Host.Current.Assets.Load<Shader>(name);

    internal static Shader? Read(string folder, string name)
    {
        if (name.Split('+') is [string plainName, string word])
        {
            Shader? plain = Read(folder, plainName);
            return plain is null ? null : Define(word, plain) with { Name = name };
        }

        string? fragmentCode = ReadCode(folder, $"{name}.fs");
        if (fragmentCode is null)
        {
            return null;
        }

        string? vertexCode = ReadCode(folder, $"{name}.vs") ?? ReadCode(folder, "model.vs");
        return vertexCode is null ? null : new Shader(name, vertexCode, fragmentCode);
    }

    /// <summary>Defines a word in the fragment code, below its first line: #version must stay on top.</summary>
    private static Shader Define(string word, Shader shader)
    {
        int secondLine = shader.FragmentCode.IndexOf('\n') + 1;
        return shader with { FragmentCode = shader.FragmentCode.Insert(secondLine, $"#define {word}\n") };
    }

    private static string? ReadCode(string folder, string file)
    {
        string path = Path.Combine(folder, file);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
