using ProtoModels;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

public sealed partial class VxSnapshotCloudSync
{
    private CloudSyncConflict? conflict;

    public delegate void OnConflict(CloudSyncConflict conflict);

    /// <summary>A conflict that the resolver has declined.</summary>
    public event OnConflict? onConflict;

    /// <summary>The server's snapshot has lost a conflict and is about to be overwritten.</summary>
    public event Action<CloudSyncData>? onServerGivesWay;

    public bool isInConflict => conflict is { isResolved: false };

    /// <summary>Both the device and the server have progress that the other lacks. The side that gives way is kept aside.</summary>
    public sealed class CloudSyncConflict(VxSnapshotCloudSync sync, CloudSyncRequest conflictRequest)
    {
        public CloudSyncRequest conflictRequest { get; } = conflictRequest;

        public bool isResolved { get; private set; }

        public CloudSyncData serverData => conflictRequest.response!;

        /// <summary>The device has lost a save, so that being level with the server doesn't make it as good.</summary>
        public bool isDeviceDamaged => sync.state.IsDamaged;

        public void CancelConflict() => isResolved = true;

        public void ResolveConflictUsingServerVersion()
        {
            if (!isResolved)
            {
                isResolved = true;
                Snapshot.KeepAsideWhatCanBeRead(sync.syncFileIO);
                sync.ResolveConflictTakeTheirs(serverData);
            }
        }

        public void ResolveConflictUsingLocalVersion()
        {
            if (!isResolved)
            {
                isResolved = true;
                Snapshot.OfServer(serverData)?.KeepAside("server");
                sync.onServerGivesWay?.Invoke(serverData);
                sync.ResolveConflictTakeMine(serverData);
            }
        }
    }
}
