using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>The file layer for saves that the cloud sync follows. Until the backend sets one, they stay local.</summary>
public static class SyncedFiles
{
    private static readonly HostSlot<Func<VxFileIO>> OfHost = new();

    /// <summary>Asked at every save, since the player may switch the sync on and off.</summary>
    public static Func<VxFileIO>? provider
    {
        get => OfHost.Value;
        set => OfHost.Value = value;
    }

    public static VxFileIO fileIO => provider?.Invoke() ?? VxFileIO.instance;
}
