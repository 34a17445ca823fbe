using System.Security.Cryptography;

namespace Corvella.Payments;

/// <summary>The reply to <see cref="LaunchCreditCardRequest"/>. It may contain scripts for the bank's pages.</summary>
public sealed class LaunchCreditCardResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>The new order, the next step of the payment, and the scripts for its page.</summary>
    public sealed class Data : LaunchData
    {
        public List<FormField>? fields;
        public string? request_id;
        public List<Helper?>? helpers;

        /// <summary>Decrypts the page scripts. Leaves out scripts that can't be decrypted.</summary>
        public List<JavaScript> HelperToJavaScript()
        {
            List<JavaScript> scripts = [];
            foreach (Helper? helper in helpers ?? [])
            {
                if (helper is not { sub_string.Length: > 0 })
                {
                    continue;
                }

                string? script = Decipher(helper.content);
                if (script is not null)
                {
                    scripts.Add(new JavaScript { sub_string = helper.sub_string, script = script });
                }
            }

            return scripts;
        }

        private static string? Decipher(string? content)
        {
            if (content?.Split('#') is not [string vector, string encryptedScript])
            {
                return null;
            }

            try
            {
                AESTool cipher = new(FunctionDefine.Settings.payCenterAppSecret ?? "", vector);
                return cipher.Decipher(encryptedScript);
            }
            catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
            {
                DebugLog.LogWarning($"A page script can't be deciphered: {error.Message}");
                return null;
            }
        }
    }

    /// <summary>An encrypted script for the pages whose address contains <see cref="sub_string"/>.</summary>
    public sealed class Helper
    {
        public string? sub_string;

        /// <summary>The initialization vector, a "#", and the encrypted script.</summary>
        public string? content;
    }
}
