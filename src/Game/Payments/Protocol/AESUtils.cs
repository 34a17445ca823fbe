using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>
/// Encrypts the bodies of requests to the game-payment API. The result is Base64: a random initialization vector, then
/// the encrypted body.
/// </summary>
public static partial class AESUtils
{
    private const int BlockSize = 16;

    public static string? AESEncrypt(string key, string text) => AESEncrypt(key, Encoding.UTF8.GetBytes(text));

    /// <summary>Returns the encrypted data. If the key is invalid, logs an error and returns null.</summary>
    public static string? AESEncrypt(string key, byte[] data) =>
        Try(() => Convert.ToBase64String(EncryptWithVector(key, data)));

    private static byte[] EncryptWithVector(string key, byte[] data)
    {
        using Aes aes = CreateAes(key);
        byte[] vector = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. vector, .. aes.EncryptCbc(data, vector)];
    }

    private static Aes CreateAes(string key)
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
