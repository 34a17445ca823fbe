using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>The cipher of the game-payment API's bodies: AES in CBC mode, a fresh vector in front, all as Base64.</summary>
public static partial class AESUtils
{
    private const int BlockSize = 16;

    public static string? AESEncrypt(string key, string text) => AESEncrypt(key, Encoding.UTF8.GetBytes(text));

    /// <summary>Null, with a line in the log, when the key is of no use.</summary>
    public static string? AESEncrypt(string key, byte[] data) => Try(() => Convert.ToBase64String(Seal(key, data)));

    private static byte[] Seal(string key, byte[] data)
    {
        using Aes aes = WithKey(key);
        byte[] vector = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. vector, .. aes.EncryptCbc(data, vector)];
    }

    private static Aes WithKey(string key)
    {
        Aes aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes;
    }

    private static T? Try<T>(Func<T> work)
        where T : class
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            DebugLog.LogError(error.Message);
            return null;
        }
    }
}
