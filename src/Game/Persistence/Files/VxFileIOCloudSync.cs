using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>
/// Says where to write the saves that follow the player to other machines. This plain one keeps them here; a way of
/// syncing derives from it and takes its place.
/// </summary>
public class VxFileIOCloudSync : Component
{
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

    /// <summary>Asked at every save, since the player may switch the sync on and off.</summary>
    public virtual VxFileIO GetDefaultFileIO() => VxFileIO.instance;
}
