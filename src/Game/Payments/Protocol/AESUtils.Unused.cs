using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <content>The game doesn't use these: only requests are encrypted, by <see cref="AESEncrypt(string, string)"/>.</content>
public static partial class AESUtils
{
    /// <summary>Leaves the padding at the end.</summary>
    public static byte[]? AESDecryptBytes(string key, byte[] base64) => Try(() => Open(key, base64, PaddingMode.None));

    public static string? AESDecrypt(string key, byte[] base64) =>
        Try(() => Encoding.UTF8.GetString(AesDecrypt2(key, base64)));

    public static byte[] AesEncrypt2(string key, byte[] data) =>
        Encoding.UTF8.GetBytes(Convert.ToBase64String(Seal(key, data)));

    public static byte[] AesDecrypt2(string key, byte[] base64) => Open(key, base64, PaddingMode.PKCS7);

    private static byte[] Open(string key, byte[] base64, PaddingMode padding)
    {
        using Aes aes = WithKey(key);
        byte[] all = Convert.FromBase64String(Encoding.UTF8.GetString(base64));
        return aes.DecryptCbc(all.AsSpan(BlockSize), all.AsSpan(0, BlockSize), padding);
    }
}
