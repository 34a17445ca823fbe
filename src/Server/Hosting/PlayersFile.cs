using System.Text.Json.Nodes;

namespace Corvella.Server;

/// <summary>The file of services for the games that play against this server. What was added to it by hand stays.</summary>
public sealed class PlayersFile(ServerSettings settings)
{
    /// <summary>Each is told the server's address.</summary>
    private readonly List<Action<JsonObject, string>> changes = [];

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

    public void Add(string name, JsonNode value) => changes.Add((services, _) => services[name] = value);

    /// <summary>An address on this server, whose own is known only once it listens.</summary>
    public void AddAddress(string name, string path) =>
        changes.Add((services, address) => services[name] = address.TrimEnd('/') + path);

    /// <summary>Takes out an entry, and all that belongs to it, unless somebody has given it another value.</summary>
    public void Remove(string name, string value, params string[] others) =>
        changes.Add(
            (services, _) =>
            {
                if (services[name]?.ToString() == value)
                {
                    Array.ForEach([name, .. others], other => services.Remove(other));
                }
            }
        );

    internal void Write(string address)
    {
        if (!IsOfUse(address))
        {
            throw new InvalidDataException(
                $"No game can call {address}. Give --publicAddress, without a path; for other machines it must be https."
            );
        }

        JsonObject services = SecretFile.Read(Path);
        changes.ForEach(change => change(services, address));
        services["account"] ??= NewAccount();
        SecretFile.Write(Path, services);
    }

    /// <summary>
    /// Games call other machines only by https, and "every address of this machine" is none to call. They sign the whole path:
    /// with more in it than the server sees, no signature is right.
    /// </summary>
    private static bool IsOfUse(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri)
        && uri is { Scheme: "https" } or { Scheme: "http", IsLoopback: true }
        && uri is { PathAndQuery: "/", DnsSafeHost: not ("::" or "0.0.0.0") };

    private static string NewAccount() => ServerSettings.NewSecret() + ServerSettings.NewSecret();
}
