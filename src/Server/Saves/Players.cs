using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// Finds players by their installation or account. Both are secrets, so the database contains only their digests.
/// </summary>
internal static class Players
{
    public const string Tables = """
        CREATE TABLE IF NOT EXISTS players (
            number INTEGER PRIMARY KEY,
            pid TEXT NOT NULL UNIQUE,
            install BLOB UNIQUE,
            account BLOB UNIQUE
        );
        """;

    /// <summary>
    /// Returns the id of the account's player, or else of the installation's player. Creates a new player if there is
    /// none, or if the installation's player belongs to another account.
    /// </summary>
    public static string IdOf(Sql sql, string installId, string? accountId)
    {
        byte[] install = DigestOf(installId);
        byte[]? account = accountId is null ? null : DigestOf(accountId);

        // Finds nothing without an account, since nothing equals NULL in SQL.
        string? idOfAccount = sql.Find("SELECT pid FROM players WHERE account = $1", ReadId, [account]);
        if (idOfAccount is not null)
        {
            return idOfAccount;
        }

        string? idOfInstall = sql.Find("SELECT pid FROM players WHERE install = $1", ReadId, [install]);
        if (idOfInstall is not null)
        {
            bool isAllowed = account is null || TryClaim(sql, idOfInstall, account);
            if (isAllowed)
            {
                return idOfInstall;
            }
        }

        // The installation stays with its first player.
        bool belongsToOtherAccount = idOfInstall is not null;
        byte[]? newInstall = belongsToOtherAccount ? null : install;
        string newId = ServerSettings.NewSecret();
        sql.Run("INSERT INTO players (pid, install, account) VALUES ($1, $2, $3)", newId, newInstall, account);
        return newId;
    }

    /// <summary>Returns the player's number in the database.</summary>
    public static long Find(Sql sql, string pid) =>
        sql.Find<long?>("SELECT number FROM players WHERE pid = $1", static row => row.GetInt64(0), pid)
        ?? throw new Refusal("This server has given out no such player id.", StatusCodes.Status403Forbidden);

    private static string ReadId(SqliteDataReader row) => row.GetString(0);

    /// <summary>Gives a player to an account. Returns false if the player has another account.</summary>
    private static bool TryClaim(Sql sql, string pid, byte[] account)
    {
        int changedRows = sql.Run("UPDATE players SET account = $1 WHERE pid = $2 AND account IS NULL", account, pid);
        return changedRows == 1;
    }

    private static byte[] DigestOf(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
