using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Corvella.Framework;

namespace Corvella.Server.Tests;

/// <summary>Searches for card data and keys, which must never be in logs, in data folders or in the database.</summary>
public static class SecretSearch
{
    /// <summary>Throws an exception if there are any in the texts of a game or in the server's database.</summary>
    public static void Check(string serverFolder, IEnumerable<string> leftByGame)
    {
        JsonNode services = JsonNode.Parse(File.ReadAllText(Path.Combine(serverFolder, Services.FileName)))!;
        string kept = string.Join('\n', [.. leftByGame, .. Directory.GetFiles(serverFolder, "*.db*").Select(Read)]);
        string[] patterns =
        [
            .. TestCards.All.Select(static number =>
                string.Join(" ?", number.Chunk(4).Select(static group => new string(group)))
            ),
            $@"[ ""=:]{TestCards.Code}[ ""&,\n]",
            @"\bcvc\b",
            "Finch",
            .. ((string[])["payCenterAppKey", "payCenterAppSecret", "authKey"]).Select(name =>
                Regex.Escape((string)services[name]!)
            ),
        ];
        if (Array.Find(patterns, pattern => Regex.IsMatch(kept, pattern)) is { } found)
        {
            throw new InvalidOperationException($"{found} stands in the log, the data folder or the order book.");
        }
    }

    /// <summary>Reads each byte of a file as a letter, even if another process has the file open.</summary>
    public static string Read(string file)
    {
        using StreamReader reader = new(
            new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite),
            Encoding.Latin1
        );
        return reader.ReadToEnd();
    }
}
