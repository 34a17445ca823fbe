using System.Security.Cryptography;

namespace Corvella.Payments;

/// <summary>The reply to the launch of a card payment, which may contain scripts for the bank's pages.</summary>
public sealed class LaunchCreditCardResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>The new order, the next step, and the scripts for its page.</summary>
    public sealed class Data : LaunchData
    {
        public List<FormField>? fields;
        public string? request_id;
        public List<Helper?>? helpers;

        /// <summary>Decrypts the page scripts, and leaves out those for which that fails.</summary>
        public List<JavaScript> HelperToJavaScript()
        {
            List<JavaScript> scripts = [];
            foreach (Helper? helper in helpers ?? [])
            {
                if (helper is { sub_string.Length: > 0 } && Decipher(helper.content) is { } script)
                {
                    scripts.Add(new JavaScript { sub_string = helper.sub_string, script = script });
                }
            }

            return scripts;
        }

        private static string? Decipher(string? content)
        {
            try
            {
                return content?.Split('#') is [string vector, string text]
                    ? new AESTool(FunctionDefine.Settings.payCenterAppSecret ?? "", vector).Decipher(text)
                    : null;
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
