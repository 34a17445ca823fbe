using System.Text.Json;

namespace Corvella.AssetBuilder;

/// <summary>Checks that the content of a file fits its extension, for files that are copied unchanged.</summary>
internal static class AssetCheck
{
    private static readonly JsonDocumentOptions Json = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    public static void Check(string file)
    {
        switch (Path.GetExtension(file))
        {
            case ".json":
                CheckJson(file);
                break;
            case ".ogg":
                CheckStart(file, "OggS"u8, "no Ogg sound");
                break;
            case ".ttf":
                CheckStart(file, [0, 1, 0, 0], "no TrueType font");
                break;
            case ".glb":
                CheckStart(file, "glTF"u8, "no binary glTF model");
                break;
        }
    }

    /// <summary>Reads a JSON file, with or without a byte order mark.</summary>
    public static JsonDocument ReadJson(string file) => JsonDocument.Parse(File.ReadAllText(file), Json);

    private static void CheckJson(string file)
    {
        try
        {
            using JsonDocument document = ReadJson(file);
            if (Path.GetFileName(file) == "sounds.json")
            {
                CheckClips(file, document.RootElement);
            }
        }
        catch (JsonException problem)
        {
            throw new AssetException(file, (int)(problem.LineNumber ?? 0) + 1, problem.Message);
        }
    }

    /// <summary>Checks that each "clip" in the list of sounds is a file in the same folder.</summary>
    private static void CheckClips(string file, JsonElement element)
    {
        if (element.ValueKind == JsonValueKind.Array)
        {
            foreach (JsonElement child in element.EnumerateArray())
            {
                CheckClips(file, child);
            }
        }

        if (element.ValueKind != JsonValueKind.Object)
        {
            return;
        }

        foreach (JsonProperty property in element.EnumerateObject())
        {
            if (
                property.Name == "clip"
                && !File.Exists(Path.Combine(Path.GetDirectoryName(file)!, property.Value.GetString()!))
            )
            {
                throw new AssetException(
                    file,
                    LineOf(file, property.Value.GetRawText()),
                    $"the clip {property.Value.GetRawText()} doesn't exist."
                );
            }

            CheckClips(file, property.Value);
        }
    }

    private static int LineOf(string file, string text) =>
        Array.FindIndex(File.ReadAllLines(file), line => line.Contains(text)) + 1;

    private static void CheckStart(string file, ReadOnlySpan<byte> start, string otherwise)
    {
        using FileStream stream = File.OpenRead(file);
        Span<byte> head = stackalloc byte[start.Length];
        if (
            stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length
            || !head.SequenceEqual(start)
        )
        {
            throw new AssetException(file, $"this is {otherwise}.");
        }
    }
}
