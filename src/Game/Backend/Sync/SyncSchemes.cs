using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Backend;

/// <summary>Puts the configured way of syncing in place, where there is a backend to sync with.</summary>
public static class SyncSchemes
{
    /// <summary>Before any save is loaded: a scheme must see them as they were left.</summary>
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
