using System.Text.Json;
using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>Files that only their owner may read. Those with keys in them are JSON, and replaced whole.</summary>
internal static class SecretFile
{
    /// <summary>Empty when there is no such file.</summary>
    public static JsonObject Read(string file)
    {
        try
        {
            // What the game takes in such a file, a byte order mark included.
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

    /// <summary>To write into. One that is made by this is its owner's alone, whatever the folder allows.</summary>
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
