using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Corvella.Framework;

namespace Corvella.Server.Tests;

/// <summary>Looks for what no log, data folder or order book may ever hold: anything of a card, and the keys.</summary>
public static class SecretSearch
{
    /// <summary>Throws when it finds something in the texts that a game has left, or in the server's database.</summary>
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

    /// <summary>Every byte as a letter, also of a file that another process holds open.</summary>
    public static string Read(string file)
    {
        using StreamReader reader = new(
            new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite),
            Encoding.Latin1
        );
        return reader.ReadToEnd();
    }
}
