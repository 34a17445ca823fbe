using Corvella.Engine;

namespace Corvella.Backend;

/// <summary>
/// The synced saves that this device has lost and begun anew, each with how far the game was then. They are remembered
/// until the server has been heard for the player whose they were: with the player's record the sign-in is lost too,
/// and the server is first asked about somebody else.
/// </summary>
internal static class LostSaves
{
    private const string Anybody = "*";

    private static Preferences Preferences => Host.Current.Preferences;

    private static List<string> Synced => ConflictResolverBase.instance?.FilesToSync() ?? [];

    /// <summary>Before their owners have loaded them. One good copy is enough for an owner.</summary>
    /// <param name="layer">Reads the copy that is used first.</param>
    /// <param name="isEmptyLost">Whether a save without bytes can't be trusted to have been so.</param>
    public static List<string> Find(WatchedFileIO layer, bool isEmptyLost) =>
        Synced.FindAll(name =>
        {
            byte[]?[] copies = [layer.ReadForUpload(name), SecondCopy(name)];
            return !copies.Any(copy => copy is { Length: > 0 } && CanLoad(name, copy))
                && (
                    (isEmptyLost && !ConflictResolverBase.instance!.MayBeMissing(name))
                    || !copies.All(copy => CanLoad(name, copy))
                );
        });

    /// <param name="player">Null where that has been lost as well: then they count as anybody's.</param>
    /// <param name="names">The saves.</param>
    /// <param name="progress">By the resolver's measure.</param>
    public static void Remember(string? player, List<string> names, int progress) =>
        names.ForEach(name => Preferences.Set(KeyOf(name), $"{progress} {player ?? Anybody}"));

    public static IEnumerable<(string Name, int ProgressThen)> Of(string? player)
    {
        foreach (string name in Synced)
        {
            if (
                Preferences.Get(KeyOf(name))?.Split(' ') is [string progress, string owner]
                && (owner == Anybody || owner == player)
                && int.TryParse(progress, out int then)
            )
            {
                yield return (name, then);
            }
        }
    }

    public static void Forget(string? player)
    {
        foreach ((string name, _) in Of(player))
        {
            Preferences.Remove(KeyOf(name));
        }
    }

    private static string KeyOf(string name) => $"snapshotSyncLost:{name}";

    private static bool CanLoad(string name, byte[]? copy) =>
        copy is not null && ConflictResolverBase.instance!.CanLoad(name, copy);

    private static byte[]? SecondCopy(string name)
    {
        try
        {
            return Host.Current.Data.Read(name) ?? [];
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            return null;
        }
    }
}
