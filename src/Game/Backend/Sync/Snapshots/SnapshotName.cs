using System.Buffers.Binary;
using Corvella.Engine;

namespace Corvella.Backend;

/// <summary>
/// The names of snapshots: GUIDs that begin with when the game was last played. What was played on top of a snapshot
/// always has the later name, however wrong the clocks are, so that an old backup shows as one.
/// </summary>
internal static class SnapshotName
{
    /// <summary>Beyond it lies no clock, only nonsense: the year 5138.</summary>
    private const long LatestTime = 99_999_999_999_999;

    /// <summary>A fresh name, later than these. By the server's time, which all computers of a player share.</summary>
    public static string After(string? one, string? other)
    {
        long now = new DateTimeOffset(VxServerRequestsBackend.ServerTime).ToUnixTimeMilliseconds();
        long time = Math.Max(now, Math.Max(TimeOf(one) ?? 0, TimeOf(other) ?? 0) + 1);
        return Guid.CreateVersion7(DateTimeOffset.FromUnixTimeMilliseconds(time)).ToString();
    }

    /// <summary>False also where one of them doesn't tell its time.</summary>
    public static bool IsLater(string? name, string? other) => TimeOf(name) > TimeOf(other);

    /// <summary>In milliseconds; null for a name that wasn't made here.</summary>
    private static long? TimeOf(string? name)
    {
        if (!Guid.TryParseExact(name, "D", out Guid guid) || guid.Version != 7)
        {
            return null;
        }

        long time = BinaryPrimitives.ReadInt64BigEndian(guid.ToByteArray(bigEndian: true)) >>> 16;
        return time < LatestTime ? time : null;
    }
}
