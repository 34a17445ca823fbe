using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.AssetBuilder;

/// <summary>
/// The content of a picture folder's "atlas.json": the scale of its pictures, and which of them have their own shadow,
/// border or page.
/// </summary>
public sealed class AtlasSettings
{
    public const string FileName = "atlas.json";

    private static readonly JsonSerializerOptions Options = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>
    /// How many pixels a unit of a drawing has, unless a picture has its own <see cref="PictureSettings.Scale"/>.
    /// </summary>
    public float Scale { get; init; } = 1;

    /// <summary>The shadow of all pictures that don't have their own.</summary>
    public ShadowSettings? Shadow { get; init; }

    /// <summary>
    /// Settings for single pictures, by file name. A * at the end stands for any ending. The first entry that fits
    /// counts.
    /// </summary>
    public Dictionary<string, PictureSettings> Pictures { get; init; } = [];

    public static AtlasSettings Read(string folder)
    {
        string path = Path.Combine(folder, FileName);
        if (!File.Exists(path))
        {
            throw new AssetException(
                path,
                "every folder with pictures needs this file; it says how large they are made."
            );
        }

        try
        {
            AtlasSettings settings = JsonSerializer.Deserialize<AtlasSettings>(File.ReadAllText(path), Options)!;
            settings.CheckNames(folder, path);
            return settings;
        }
        catch (JsonException problem)
        {
            throw new AssetException(path, (int)(problem.LineNumber ?? 0) + 1, problem.Message);
        }
    }

    public PictureSettings For(string name)
    {
        foreach ((string? pattern, PictureSettings? settings) in Pictures)
        {
            if (Fits(name, pattern))
            {
                return settings;
            }
        }

        return new PictureSettings();
    }

    private void CheckNames(string folder, string path)
    {
        string[] names = Directory
            .GetFiles(folder, "*.svg")
            .Select(file => Path.GetFileNameWithoutExtension(file)!)
            .ToArray();
        foreach ((string? pattern, PictureSettings? picture) in Pictures)
        {
            if (!names.Any(name => Fits(name, pattern)))
            {
                throw new AssetException(path, LineOf(path, pattern), $"no picture is named \"{pattern}\".");
            }

            if (picture.Border is { Length: not 4 })
            {
                throw new AssetException(
                    path,
                    LineOf(path, pattern),
                    "a border has four numbers: left, top, right, bottom."
                );
            }

            if (picture.Pivot is { Length: not 2 })
            {
                throw new AssetException(path, LineOf(path, pattern), "a pivot has two numbers: x and y.");
            }
        }
    }

    private static int LineOf(string path, string text) =>
        Array.FindIndex(File.ReadAllLines(path), line => line.Contains($"\"{text}\"")) + 1;

    private static bool Fits(string name, string pattern) =>
        pattern.EndsWith('*') ? name.StartsWith(pattern[..^1], StringComparison.Ordinal) : name == pattern;
}
