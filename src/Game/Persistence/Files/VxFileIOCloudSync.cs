using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>
/// Says where to write the saves that follow the player to other machines. This plain one keeps them here; a way of
/// syncing derives from it and takes its place.
/// </summary>
public class VxFileIOCloudSync : Component
{
    public const string NOTIFICATION_NEW_DATA = "CloudSync.NewData";
    public const string NOTIFICATION_DATA_UPLOADED = "CloudSync.DataUploaded";

    private static readonly HostSlot<VxFileIOCloudSync> OfHost = new();

    public static VxFileIOCloudSync instance
    {
        get
        {
            if (!OfHost.Value.IsAlive())
            {
                OfHost.Value = new SceneObject(nameof(VxFileIOCloudSync)).Add<VxFileIOCloudSync>();
            }

            return OfHost.Value;
        }
        set => OfHost.Value = value;
    }

    public static bool isCloudSyncNotification(string message) =>
        message is NOTIFICATION_NEW_DATA or NOTIFICATION_DATA_UPLOADED;

    /// <summary>Once, when it has taken its place.</summary>
    public virtual void Init() { }

    /// <summary>Asked at every save, since the player may switch the sync on and off.</summary>
    public virtual VxFileIO GetDefaultFileIO() => VxFileIO.instance;

    /// <summary>
    /// The layer that notes changes, whether or not the player has allowed the sync. The game doesn't use it: it saves
    /// through <see cref="GetDefaultFileIO"/>.
    /// </summary>
    public virtual VxFileIO? GetCloudFileIO() => VxFileIO.instance;

    /// <summary>The game doesn't use it: the player is asked about all files at once (`SyncGameScreen`).</summary>
    public virtual bool IsInConflict(string name) => false;

    public virtual void synchronize() { }
}
