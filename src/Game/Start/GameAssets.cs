using Corvella.Engine;
using VxMatch3;

namespace Corvella;

/// <summary>Defines the assets that consist of several files: the levels.</summary>
public static class GameAssets
{
    private static readonly string Levels = typeof(LevelDB).FullName!;

    public static void DefineIn(AssetStore assets) =>
        assets.Define(Levels, () => LevelDB.FromFolder(assets.PathOf("levels")));

    /// <summary>
    /// Does the same as <see cref="DefineIn"/>, but reads the levels on another thread, so that the game starts faster.
    /// </summary>
    public static void DefineAndReadAhead(Host host)
    {
        string folder = host.Assets.PathOf("levels");

        // This log is written on the game's thread.
        Log log = new(entry => host.Post(() => host.Log.Write(entry)));
        Task<LevelDB> reading = Task.Run(() =>
        {
            // Reading the levels needs a host, and each thread has its own.
            using HeadlessHost reader = new(log: log);
            return LevelDB.FromFolder(folder);
        });

        // The first use waits for the levels.
        host.Assets.Define(Levels, () => reading.GetAwaiter().GetResult());
    }
}
