namespace Corvella.Engine;

/// <summary>What the game shows, plays and is tuned by, found by name.</summary>
public sealed class AssetStore(Log log)
{
    private readonly Dictionary<string, object> assets = [];

    /// <summary>Puts a ready asset under a name, for tests and for assets made in code.</summary>
    public void Put(string name, object asset) => assets[name] = asset;

    /// <summary>The asset of that name and type; null, with one line in the log, when there is none.</summary>
    public T? Load<T>(string name)
        where T : class
    {
        if (assets.GetValueOrDefault(name) is T asset)
        {
            return asset;
        }

        log.Warning($"There is no {typeof(T).Name} named '{name}'.");
        return null;
    }
}
