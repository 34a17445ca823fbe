using ProtoModels;

namespace Corvella.Server;

/// <summary>
/// Converts a snapshot to the form in the database, and back. The files are stored as bytes, which are shorter than
/// Base64. So the progress of most players fits into one page of the database.
/// </summary>
internal static class PackedSnapshot
{
    public static byte[] Pack(CloudSyncData snapshot)
    {
        using MemoryStream packed = new(capacity: snapshot.files.Sum(static file => file.data?.Length ?? 0));
        using BinaryWriter writer = new(packed);
        writer.Write(snapshot.snapshotId);
        writer.Write(snapshot.snapshotGUID);
        foreach (CloudSyncData.CloudSyncFile file in snapshot.files)
        {
            byte[] content = Convert.FromBase64String(file.data ?? "");
            writer.Write(file.key!);
            writer.Write(content.Length);
            writer.Write(content);
        }

        return packed.ToArray();
    }

    public static CloudSyncData Unpack(byte[] packed)
    {
        using BinaryReader reader = new(new MemoryStream(packed));
        CloudSyncData snapshot = new() { snapshotId = reader.ReadInt32(), snapshotGUID = reader.ReadString() };
        while (reader.BaseStream.Position < packed.Length)
        {
            string name = reader.ReadString();
            byte[] content = reader.ReadBytes(reader.ReadInt32());
            snapshot.files.Add(new() { key = name, data = Convert.ToBase64String(content) });
        }

        return snapshot;
    }
}
