using Corvella.Engine;
using VxMatch3;

namespace Corvella;

/// <summary>Names the assets that are put together from several files.</summary>
public static class GameAssets
{
    public static void DefineIn(AssetStore assets) =>
        assets.Define(typeof(LevelDB).FullName!, () => LevelDB.FromFolder(assets.PathOf("levels")));
}
