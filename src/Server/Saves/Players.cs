using System.Security.Cryptography;
using System.Text;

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
    /// Returns the player's id: that of the account, or else that of the installation. A new account takes over the id
    /// of the installation, unless another account has done so before.
    /// </summary>
    public static string IdOf(Sql sql, string installId, string? accountId)
    {
        byte[] install = DigestOf(installId);
        byte[]? account = accountId is null ? null : DigestOf(accountId);
        // Finds nothing without an account, since nothing equals NULL in SQL.
        if (
            sql.Find("SELECT pid FROM players WHERE account = $1", static row => row.GetString(0), [account]) is
            { } known
        )
        {
            return known;
        }

        string? ofInstall = sql.Find(
            "SELECT pid FROM players WHERE install = $1",
            static row => row.GetString(0),
            [install]
        );
        if (ofInstall is not null && (account is null || Claim(sql, ofInstall, account)))
        {
            return ofInstall;
        }

        string fresh = ServerSettings.NewSecret();
        sql.Run(
            "INSERT INTO players (pid, install, account) VALUES ($1, $2, $3)",
            fresh,
            ofInstall is null ? install : null,
            account
        );
        return fresh;
    }

    /// <summary>Returns the player's number in the database.</summary>
    public static long Find(Sql sql, string pid) =>
        sql.Find<long?>("SELECT number FROM players WHERE pid = $1", static row => row.GetInt64(0), pid)
        ?? throw new Refusal("This server has given out no such player id.", StatusCodes.Status403Forbidden);

    /// <summary>Gives a player's id to an account; false if it belongs to another.</summary>
    private static bool Claim(Sql sql, string pid, byte[] account) =>
        sql.Run("UPDATE players SET account = $1 WHERE pid = $2 AND account IS NULL", account, pid) == 1;

    private static byte[] DigestOf(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
