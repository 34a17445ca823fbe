using System.Text.Json;
using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>
/// Reads and writes files that only their owner may read. Those with keys are JSON, and are replaced as a whole.
/// </summary>
internal static class SecretFile
{
    /// <summary>Reads a JSON file; returns an empty object if the file is missing.</summary>
    public static JsonObject Read(string file)
    {
        try
        {
            // The same rules as in the game, which also reads this file.
            JsonDocumentOptions asTheGame = new()
            {
                AllowDuplicateProperties = false,
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            };
            return File.Exists(file) ? JsonNode.Parse(File.ReadAllText(file), null, asTheGame) as JsonObject ?? [] : [];
        }
        catch (JsonException problem)
        {
            string line = problem.LineNumber is { } known ? $"({known + 1})" : "";
            throw new InvalidDataException($"{file}{line}: {problem.Message}", problem);
        }
    }

    public static void Write(string file, JsonObject content)
    {
        string fresh = file + ".new";
        using (FileStream stream = Open(fresh, FileMode.Create))
        {
            JsonSerializer.Serialize(stream, content, new JsonSerializerOptions { WriteIndented = true });
            stream.Flush(flushToDisk: true);
        }

        File.Move(fresh, file, overwrite: true);
    }

    /// <summary>Opens a file to write. On Unix, only the owner can read a file that is created here.</summary>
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
