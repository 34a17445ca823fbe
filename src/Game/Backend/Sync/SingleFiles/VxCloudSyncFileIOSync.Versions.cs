namespace Corvella.Backend;

/// <content>
/// Returns the three versions of a file, for a resolver that merges them. The game doesn't use these: it syncs whole
/// snapshots (`VxSnapshotCloudSync`).
/// </content>
public sealed partial class VxCloudSyncFileIOSync
{
    public override bool IsInConflict(string name) => InfoOf(name)?.isInConflict ?? false;

    public byte[]? GetLocalBytes(string name) => syncFileIO.Read(name);

    public byte[]? GetServerBytes(string name) => Base64Text.Decode(InfoOf(name)?.serverState?.data);

    public byte[]? GetPreviousServerBytes(string name) => Base64Text.Decode(InfoOf(name)?.previousServerState?.data);

    public string GetLocalFileGuid(string name) => InfoOf(name)?.localGuid ?? "";

    public string GetServerFileGuid(string name) => InfoOf(name)?.serverState?.guid ?? "";

    public string GetPreviousServerFileGuid(string name) => InfoOf(name)?.previousServerState?.guid ?? "";

    public void MarkResolved(string name) => InfoOf(name)?.isInConflict = false;
}
