using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Backend;

/// <summary>Starts the sync that the game's settings name, if there is a server to sync with.</summary>
public static class SyncSchemes
{
    /// <summary>Installs the sync. Must be called before the game loads and changes its saves.</summary>
    public static void Install()
    {
        if (Services.instance.HasBackend && !IsInstalled() && Configured() is { } scheme)
        {
            VxFileIOCloudSync.instance = new SceneObject(nameof(VxFileIOCloudSync)).Add(scheme);
            DestroyUtil.KeepAcrossScenes(scheme.Object);
            scheme.Init();
        }
    }

    private static bool IsInstalled() => VxFileIOCloudSync.instance.GetType() != typeof(VxFileIOCloudSync);

    private static VxFileIOCloudSync? Configured() =>
        ConfigBase.instance.cloudSyncType switch
        {
            ConfigBase.VxFileIOCloudSyncTypes.VxCloudSync => new VxCloudSyncFileIOSync(),
            ConfigBase.VxFileIOCloudSyncTypes.VxSnapshotCloudSync => new VxSnapshotCloudSync(),
            _ => null,
        };
}
