using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>Makes every write a change of that one file.</summary>
public sealed class VxCloudSyncFileIO(VxCloudSyncFileIOSync sync) : WatchedFileIO
{
    protected override void OnWritten(string path)
    {
        VxDebug.DebugLog("CloudSyncWrite");
        sync.SetGuid(path, VxUID.NewGuid());
    }
}
