using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <content>Methods that the game doesn't use.</content>
public static partial class AESUtils
{
    /// <summary>Decrypts data, but keeps the padding at the end.</summary>
    public static byte[]? AESDecryptBytes(string key, byte[] base64) =>
        Try(() => Decrypt(key, base64, PaddingMode.None));

    public static string? AESDecrypt(string key, byte[] base64) =>
        Try(() => Encoding.UTF8.GetString(AesDecrypt2(key, base64)));

    /// <summary>Encrypts data. Throws an exception if the key is invalid.</summary>
    public static byte[] AesEncrypt2(string key, byte[] data) =>
        Encoding.UTF8.GetBytes(Convert.ToBase64String(EncryptWithVector(key, data)));

    /// <summary>Decrypts data. Throws an exception if that fails.</summary>
    public static byte[] AesDecrypt2(string key, byte[] base64) => Decrypt(key, base64, PaddingMode.PKCS7);

    private static byte[] Decrypt(string key, byte[] base64, PaddingMode padding)
    {
        using Aes aes = CreateAes(key);
        byte[] vectorAndData = Convert.FromBase64String(Encoding.UTF8.GetString(base64));
        ReadOnlySpan<byte> vector = vectorAndData.AsSpan(0, BlockSize);
        ReadOnlySpan<byte> data = vectorAndData.AsSpan(BlockSize);
        return aes.DecryptCbc(data, vector, padding);
    }
}
