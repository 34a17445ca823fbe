using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>The file of services for the games that play against this server. What was added to it by hand stays.</summary>
public sealed class PlayersFile(ServerSettings settings)
{
    private readonly List<(string Name, Func<string, JsonNode> ValueAt)> entries = [];

    public string Path { get; } = System.IO.Path.Combine(settings.Folder, "services.json");

    public static void CopyWithNewAccount(ServerSettings settings, string copy)
    {
        JsonObject services = SecretFile.Read(new PlayersFile(settings).Path);
        if (services.Count == 0)
        {
            throw new FileNotFoundException($"No server has run in {settings.Folder} yet.");
        }

        if (File.Exists(copy))
        {
            throw new IOException($"{copy} exists already, and may hold the only key to a player's progress.");
        }

        services["account"] = NewAccount();
        SecretFile.Write(copy, services);
    }

    public void Add(string name, JsonNode value) => entries.Add((name, _ => value));

    /// <summary>An address on this server, whose own is known only once it listens.</summary>
    public void AddAddress(string name, string path) => entries.Add((name, address => address.TrimEnd('/') + path));

    internal void Write(string address)
    {
        JsonObject services = SecretFile.Read(Path);
        foreach ((string name, Func<string, JsonNode> valueAt) in entries)
        {
            services[name] = valueAt(address);
        }

        services["account"] ??= NewAccount();
        SecretFile.Write(Path, services);
    }

    private static string NewAccount() => ServerSettings.NewSecret() + ServerSettings.NewSecret();
}
