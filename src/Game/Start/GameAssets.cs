using Corvella.Engine;
using VxMatch3;

namespace Corvella;

/// <summary>Names the assets that are put together from several files.</summary>
public static class GameAssets
{
    private static readonly string Levels = typeof(LevelDB).FullName!;

    public static void DefineIn(AssetStore assets) =>
        assets.Define(Levels, () => LevelDB.FromFolder(assets.PathOf("levels")));

    /// <summary>The same for a game that is played: what its first dialog needs is read meanwhile, on another thread.</summary>
    public static void DefineAndReadAhead(Host host)
    {
        string folder = host.Assets.PathOf("levels");
        Log log = new(entry => host.Post(() => host.Log.Write(entry)));
        Task<LevelDB> reading = Task.Run(() =>
        {
            using HeadlessHost reader = new(log: log);
            return LevelDB.FromFolder(folder);
        });
        host.Assets.Define(Levels, () => reading.GetAwaiter().GetResult());
        host.Assets.Prepare("board/bomb");
    }
}
