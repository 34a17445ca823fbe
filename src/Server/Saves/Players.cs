using System.Security.Cryptography;
using System.Text;

namespace Corvella.Server;

/// <summary>Who is who. Installations and accounts are secrets of their owners, so only their digests are kept.</summary>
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

    /// <summary>The account counts before the installation; a new account takes over the installation's id if no other has.</summary>
    public static string IdOf(Sql sql, string installId, string? accountId)
    {
        byte[] install = DigestOf(installId);
        byte[]? account = accountId is null ? null : DigestOf(accountId);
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

    /// <summary>The number of the player with that id.</summary>
    public static long Find(Sql sql, string pid) =>
        sql.Find<long?>("SELECT number FROM players WHERE pid = $1", static row => row.GetInt64(0), pid)
        ?? throw new Refusal("This server has given out no such player id.", StatusCodes.Status403Forbidden);

    private static bool Claim(Sql sql, string pid, byte[] account) =>
        sql.Run("UPDATE players SET account = $1 WHERE pid = $2 AND account IS NULL", account, pid) == 1;

    private static byte[] DigestOf(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
