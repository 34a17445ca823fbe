using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>The cipher of the game-payment API's bodies: AES in CBC mode, a fresh vector in front, all as Base64.</summary>
public static class AESUtils
{
    private const int BlockSize = 16;

    public static string? AESEncrypt(string key, string text) => AESEncrypt(key, Encoding.UTF8.GetBytes(text));

    /// <summary>Null, with a line in the log, when the key is of no use.</summary>
    public static string? AESEncrypt(string key, byte[] data) => Try(() => Convert.ToBase64String(Seal(key, data)));

    /// <summary>Leaves the padding at the end.</summary>
    public static byte[]? AESDecryptBytes(string key, byte[] base64) => Try(() => Open(key, base64, PaddingMode.None));

    public static string? AESDecrypt(string key, byte[] base64) =>
        Try(() => Encoding.UTF8.GetString(AesDecrypt2(key, base64)));

    public static byte[] AesEncrypt2(string key, byte[] data) =>
        Encoding.UTF8.GetBytes(Convert.ToBase64String(Seal(key, data)));

    public static byte[] AesDecrypt2(string key, byte[] base64) => Open(key, base64, PaddingMode.PKCS7);

    private static byte[] Seal(string key, byte[] data)
    {
        using Aes aes = WithKey(key);
        byte[] vector = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. vector, .. aes.EncryptCbc(data, vector)];
    }

    private static byte[] Open(string key, byte[] base64, PaddingMode padding)
    {
        using Aes aes = WithKey(key);
        byte[] all = Convert.FromBase64String(Encoding.UTF8.GetString(base64));
        return aes.DecryptCbc(all.AsSpan(BlockSize), all.AsSpan(0, BlockSize), padding);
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
