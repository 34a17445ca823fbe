using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>
/// Encrypts and decrypts the page scripts that come with a card payment. Key and initialization vector are texts;
/// encrypted text is Base64.
/// </summary>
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
        aes.Key = Encoding.UTF8.GetBytes(key);
        aes.IV = Encoding.UTF8.GetBytes(iv);
        aes.Mode = mode;
        aes.Padding = padding;
        using ICryptoTransform cipher = isEncrypting ? aes.CreateEncryptor() : aes.CreateDecryptor();
        return cipher.TransformFinalBlock(input, 0, input.Length);
    }
}
