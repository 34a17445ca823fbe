using Corvella.Engine;

namespace Corvella.Backend;

/// <summary>The name by which the analytics know this installation: another than the backend's, and renewable.</summary>
public static class VxUIDPrivate
{
    public const string filePath = "vxuid_private.txt";

    private static readonly HostSlot<InstallIdFile> OfHost = new(static () => new InstallIdFile(filePath));

    public static string? InstallId() => OfHost.Value!.Read();

    public static void Reset() => OfHost.Value!.Renew();

    /// <summary>The game doesn't use it: the id is saved when it is made.</summary>
    public static void Save() => OfHost.Value!.Save();
}
