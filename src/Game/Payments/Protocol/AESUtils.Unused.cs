using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <content>The game doesn't use these: it only encrypts requests (<see cref="AESEncrypt(string, string)"/>).</content>
public static partial class AESUtils
{
    /// <summary>Decrypts, and leaves the padding at the end.</summary>
    public static byte[]? AESDecryptBytes(string key, byte[] base64) => Try(() => Open(key, base64, PaddingMode.None));

    public static string? AESDecrypt(string key, byte[] base64) =>
        Try(() => Encoding.UTF8.GetString(AesDecrypt2(key, base64)));

    /// <summary>Encrypts. Throws an exception if the key is invalid.</summary>
    public static byte[] AesEncrypt2(string key, byte[] data) =>
        Encoding.UTF8.GetBytes(Convert.ToBase64String(Seal(key, data)));

    /// <summary>Decrypts. Throws an exception if that fails.</summary>
    public static byte[] AesDecrypt2(string key, byte[] base64) => Open(key, base64, PaddingMode.PKCS7);

    private static byte[] Open(string key, byte[] base64, PaddingMode padding)
    {
        using Aes aes = WithKey(key);
        byte[] all = Convert.FromBase64String(Encoding.UTF8.GetString(base64));
        return aes.DecryptCbc(all.AsSpan(BlockSize), all.AsSpan(0, BlockSize), padding);
    }
}
