namespace Corvella.Backend;

/// <summary>Makes every write a change of the whole snapshot.</summary>
public sealed class VxSnapshotFileIO(VxSnapshotCloudSync snapshotSync) : WatchedFileIO
{
    protected override void OnWritten(string path) => snapshotSync.UpdateSnapshot();
}
