using Corvella.Persistence;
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

        /// <summary>The device's progress is known to be another account's than the one that the server answers for.</summary>
        public bool isDeviceAnothers => sync.state.IsOfAnotherAccount;

        /// <summary>
        /// What the device has beyond the base was played while the answer was on its way, or the network still away: little,
        /// against what somebody has played elsewhere.
        /// </summary>
        public bool hasDeviceJustBegun => sync.state.HasJustBegun && !sync.state.IsSetBack(serverData);

        /// <summary>
        /// One side may have gone on from the other unheard: an upload had no answer, or the server was set back to a backup.
        /// </summary>
        public bool isPerhapsNone => sync.state.HasSentBefore || sync.state.IsSetBack(serverData);

        /// <summary>As far as both sides tell when they were last played.</summary>
        public bool isServerPlayedLast => SnapshotName.IsLater(serverData.snapshotGUID, sync.state.LocalGuid);

        /// <summary>The saves that the device has lost and the server still has, each with how far the game was then.</summary>
        public List<(string Name, int ProgressThen)> lostSaves =>
            [.. LostSaves.Of(sync.state.Player).Where(lost => serverData.GetFile(lost.Name)?.data is { Length: > 0 })];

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

        /// <param name="except">Saves of which the server's copy is kept all the same.</param>
        public void ResolveConflictUsingLocalVersion(params List<string> except)
        {
            if (isResolved)
            {
                return;
            }

            isResolved = true;
            if (sync.TakeBack(serverData, except))
            {
                Snapshot.OfServer(serverData)?.KeepAside("server");
                sync.onServerGivesWay?.Invoke(serverData);
                sync.ResolveConflictTakeMine(serverData);
            }
        }
    }
}
