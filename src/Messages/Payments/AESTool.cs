using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>The cipher of the page scripts that come with a card payment. Key and vector are texts, ciphertext is Base64.</summary>
public sealed class AESTool(
    string key,
    string iv,
    CipherMode mode = CipherMode.CBC,
    PaddingMode padding = PaddingMode.PKCS7
)
{
    public string Encrypt(string text) => Convert.ToBase64String(Run(Encoding.UTF8.GetBytes(text), isEncrypting: true));

    public string Decipher(string text) =>
        Encoding.UTF8.GetString(Run(Convert.FromBase64String(text), isEncrypting: false));

    private byte[] Run(byte[] input, bool isEncrypting)
    {
        using Aes aes = Aes.Create();
        (aes.Key, aes.IV) = (Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(iv));
        (aes.Mode, aes.Padding) = (mode, padding);
        using ICryptoTransform cipher = isEncrypting ? aes.CreateEncryptor() : aes.CreateDecryptor();
        return cipher.TransformFinalBlock(input, 0, input.Length);
    }
}
