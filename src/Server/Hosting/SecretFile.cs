using System.Text.Json;
using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>A JSON file with keys in it: replaced whole, and readable by its owner alone.</summary>
internal static class SecretFile
{
    /// <summary>Empty when there is no such file.</summary>
    public static JsonObject Read(string file)
    {
        try
        {
            JsonDocumentOptions lenient = new()
            {
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            };
            return File.Exists(file) ? JsonNode.Parse(File.ReadAllBytes(file), null, lenient) as JsonObject ?? [] : [];
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException($"{file}({problem.LineNumber + 1}): this is no JSON.", problem);
        }
    }

    public static void Write(string file, JsonObject content)
    {
        FileStreamOptions options = new() { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        string fresh = file + ".new";
        using (FileStream stream = new(fresh, options))
        {
            JsonSerializer.Serialize(stream, content, new JsonSerializerOptions { WriteIndented = true });
            stream.Flush(flushToDisk: true);
        }

        File.Move(fresh, file, overwrite: true);
    }
}
