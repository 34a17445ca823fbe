using ProtoModels;

namespace Corvella.Server;

/// <summary>
/// The players' saves, each as the one encoded message that a fetch is answered with. The two ways of syncing have a
/// table each, so that single files can never change a part of a snapshot.
/// </summary>
internal static class SaveStore
{
    public const string Tables = """
        CREATE TABLE IF NOT EXISTS snapshots (
            player INTEGER PRIMARY KEY REFERENCES players,
            version INTEGER NOT NULL,
            message BLOB NOT NULL
        );
        CREATE TABLE IF NOT EXISTS single_files (player INTEGER PRIMARY KEY REFERENCES players, message BLOB NOT NULL);
        """;

    /// <summary>Version 0 would look newer than a device's own progress.</summary>
    private static readonly byte[] Nothing = Wire.Encode(new CloudSyncData { snapshotId = -1 });

    public static byte[] Fetch(Sql sql, long player, bool wantsSnapshot) =>
        sql.Find(
            wantsSnapshot
                ? "SELECT message FROM snapshots WHERE player = $1"
                : "SELECT message FROM single_files WHERE player = $1",
            static row => (byte[])row[0],
            player
        ) ?? Nothing;

    /// <summary>Stores the successor of what is held. Returns null if it did, and else the snapshot that stays.</summary>
    public static byte[]? StoreSnapshot(Sql sql, long player, int version, byte[] message)
    {
        const string Statement = """
            INSERT INTO snapshots VALUES ($1, $2, $3)
            ON CONFLICT DO UPDATE SET version = $2, message = $3 WHERE version + 1 = $2
            """;
        return sql.Run(Statement, player, version, message) == 1 ? null : Fetch(sql, player, wantsSnapshot: true);
    }

    /// <summary>Stores each file that is the successor of the one held, and returns all that is held then.</summary>
    public static byte[] StoreFiles(Sql sql, long player, CloudSyncData upload)
    {
        CloudSyncData held = Wire.Decode<CloudSyncData>(Fetch(sql, player, wantsSnapshot: false));
        foreach (CloudSyncData.CloudSyncFile file in upload.files)
        {
            int place = held.files.FindIndex(other => other.key == file.key);
            if (place < 0)
            {
                held.files.Add(file);
            }
            else if (file.revision == held.files[place].revision + 1L)
            {
                held.files[place] = file;
            }
        }

        byte[] message = Wire.Encode(held);
        if (held.files.Count > Uploads.MostFiles || message.Length > GameServer.LongestBody)
        {
            throw new Refusal("That is more than one player may store.", StatusCodes.Status413PayloadTooLarge);
        }

        sql.Run("REPLACE INTO single_files VALUES ($1, $2)", player, message);
        return message;
    }
}
