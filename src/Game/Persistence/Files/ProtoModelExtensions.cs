using ProtoModels;

namespace Corvella.Persistence;

/// <summary>Finds files in the messages of the cloud sync.</summary>
public static class ProtoModelExtensions
{
    /// <summary>Returns the first file with this key in a cloud snapshot, or null if no file has the key.</summary>
    public static CloudSyncData.CloudSyncFile? GetFile(this CloudSyncData? snapshot, string key) =>
        snapshot?.files.Find(file => file.key == key);
}
