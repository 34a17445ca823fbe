using System.Text.Json;
using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>Reads and writes files that only their owner may read.</summary>
internal static class SecretFile
{
    /// <summary>Reads a JSON file; returns an empty object if the file is missing.</summary>
    public static JsonObject Read(string file)
    {
        try
        {
            if (!File.Exists(file))
            {
                return [];
            }

            // The game reads services.json with the same options.
            JsonDocumentOptions options = new()
            {
                AllowDuplicateProperties = false,
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            };
            return JsonNode.Parse(File.ReadAllText(file), nodeOptions: null, options) as JsonObject ?? [];
        }
        catch (JsonException error)
        {
            string line = error.LineNumber is { } index ? $"({index + 1})" : "";
            throw new InvalidDataException($"{file}{line}: {error.Message}", error);
        }
    }

    /// <summary>Replaces a JSON file as a whole.</summary>
    public static void Write(string file, JsonObject content)
    {
        string newFile = file + ".new";
        using (FileStream stream = Open(newFile, FileMode.Create))
        {
            JsonSerializer.Serialize(stream, content, new JsonSerializerOptions { WriteIndented = true });
            stream.Flush(flushToDisk: true);
        }

        File.Move(newFile, file, overwrite: true);
    }

    /// <summary>Opens a file for writing. On Unix, only the owner can read a file that is created here.</summary>
    public static FileStream Open(string file, FileMode mode)
    {
        FileStreamOptions options = new() { Mode = mode, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        return new FileStream(file, options);
    }
}
