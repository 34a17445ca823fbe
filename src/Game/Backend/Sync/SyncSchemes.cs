using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Backend;

/// <summary>Starts the sync that the game's settings name, if there is a server to sync with.</summary>
public static class SyncSchemes
{
    /// <summary>
    /// Installs the sync. Has to be called before any save is loaded: the sync must see them as the last run left them.
    /// </summary>
    public static void Install()
    {
        if (
            Services.instance.HasBackend
            && VxFileIOCloudSync.instance.GetType() == typeof(VxFileIOCloudSync)
            && Configured() is { } scheme
        )
        {
            VxFileIOCloudSync.instance = new SceneObject(nameof(VxFileIOCloudSync)).Add(scheme);
            DestroyUtil.KeepAcrossScenes(scheme.Object);
            scheme.Init();
        }
    }

    private static VxFileIOCloudSync? Configured() =>
        ConfigBase.instance.cloudSyncType switch
        {
            ConfigBase.VxFileIOCloudSyncTypes.VxCloudSync => new VxCloudSyncFileIOSync(),
            ConfigBase.VxFileIOCloudSyncTypes.VxSnapshotCloudSync => new VxSnapshotCloudSync(),
            _ => null,
        };
}
