namespace Corvella.Backend;

/// <summary>Lets the sync check after each write whether the snapshot needs a new name.</summary>
public sealed class VxSnapshotFileIO(VxSnapshotCloudSync snapshotSync) : WatchedFileIO
{
    protected override void OnWritten(string path) => snapshotSync.UpdateSnapshot();
}
