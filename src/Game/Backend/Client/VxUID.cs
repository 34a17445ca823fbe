using Corvella.Engine;

namespace Corvella.Backend;

/// <summary>The name by which the backend knows this installation.</summary>
public static class VxUID
{
    public const string filePath = "vxuid.txt";

    private static readonly HostSlot<InstallIdFile> OfHost = new(static () => new InstallIdFile(filePath));

    public static string? InstallId() => OfHost.Value!.Read();

    public static string NewGuid() => Guid.NewGuid().ToString();

    /// <summary>The game doesn't use it: the id is saved when it is made.</summary>
    public static void Save() => OfHost.Value!.Save();
}
