using ProtoModels;

namespace Corvella.Persistence;

/// <summary>Looks into the messages that hold saves.</summary>
public static class ProtoModelExtensions
{
    /// <summary>The first file of a cloud snapshot with this key, or null.</summary>
    public static CloudSyncData.CloudSyncFile? GetFile(this CloudSyncData? snapshot, string key) =>
        snapshot?.files.Find(file => file.key == key);
}
