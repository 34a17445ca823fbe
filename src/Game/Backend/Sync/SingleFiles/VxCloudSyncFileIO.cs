using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>Tells <see cref="VxCloudSyncFileIOSync"/> which file was written.</summary>
public sealed class VxCloudSyncFileIO(VxCloudSyncFileIOSync sync) : WatchedFileIO
{
    protected override void OnWritten(string path)
    {
        VxDebug.DebugLog("CloudSyncWrite");
        sync.SetGuid(path, VxUID.NewGuid());
    }
}
