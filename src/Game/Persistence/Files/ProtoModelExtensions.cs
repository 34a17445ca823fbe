using ProtoModels;

namespace Corvella.Persistence;

/// <summary>Finds files in the messages of the cloud sync.</summary>
public static class ProtoModelExtensions
{
    /// <summary>Returns the first file of a cloud snapshot with this key; null if there is none.</summary>
    public static CloudSyncData.CloudSyncFile? GetFile(this CloudSyncData? snapshot, string key) =>
        snapshot?.files.Find(file => file.key == key);
}
