using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Corvella.Engine;

namespace Corvella.Backend;

public sealed partial class VxServerRequestsBackend
{
    /// <summary>Creates the address of a request, and signs it.</summary>
    public sealed partial class UrlBuilder
    {
        private readonly OrderedDictionary<string, string?> paramPairs = [];
        private readonly OrderedDictionary<string, List<string>> paramListPairs = [];
        private string urlBase;
        private string data = "";

        public UrlBuilder(string? hostName)
        {
            urlBase = hostName ?? "";
            DateTime now = Host.Current.Clock.UtcNow + (instance?.timestampOffset ?? default);
            addParams(GetTimestampAttributeName(), now.ToString(CultureInfo.InvariantCulture));
            addParams("run_platform", "android");
        }

        public static string GetTimestampAttributeName() => "timestamp";

        public UrlBuilder addPath(string path)
        {
            urlBase += path;
            return this;
        }

        public UrlBuilder addParams(string name, string? value)
        {
            paramPairs.Add(name, value);
            return this;
        }

        public UrlBuilder addParams(string name, int value) =>
            addParams(name, value.ToString(CultureInfo.InvariantCulture));

        public UrlBuilder addParams(string name, double value) =>
            addParams(name, value.ToString("G15", CultureInfo.InvariantCulture));

        /// <summary>Adds a parameter with several values. The name is repeated for each value.</summary>
        public UrlBuilder addParams(string name, List<string> values)
        {
            paramListPairs.Add(name, values);
            return this;
        }

        public UrlBuilder addParamsIfSet(string name, string? value) =>
            string.IsNullOrEmpty(value) ? this : addParams(name, value);

        /// <summary>Adds a number, unless it is negative.</summary>
        public UrlBuilder addParamsIfSet(string name, int value) => value < 0 ? this : addParams(name, value);

        /// <summary>Adds the body of a POST, so that the signature includes it.</summary>
        public UrlBuilder addData(string text)
        {
            data = text;
            return this;
        }

        public override string ToString()
        {
            StringBuilder url = new(urlBase);
            foreach ((string name, string? value) in paramPairs)
            {
                Append(url, name, value);
            }

            foreach ((string name, List<string> values) in paramListPairs)
            {
                values.ForEach(value => Append(url, name, value));
            }

            return url.ToString();
        }

        public string SignAndToString(string? publicKey, string? privateKey)
        {
            addParams("ap", publicKey);
            foreach ((string name, _) in paramPairs.Where(static pair => pair.Value is null))
            {
                Host.Current.Log.Info($"Problem with key = {name} value: \"\"");
            }

            string url = ToString();
            string pathAndQuery = SchemeAndHost().Replace(url, "");
            string signature = Hash.getHashSha256(pathAndQuery + data + privateKey);
            return $"{url}&sig={Uri.EscapeDataString(signature)}";
        }

        [GeneratedRegex("https?://[^/]+")]
        private static partial Regex SchemeAndHost();

        private void Append(StringBuilder url, string name, string? value)
        {
            if (value is not null)
            {
                bool isFirst = url.Length == urlBase.Length;
                url.Append(isFirst ? '?' : '&').Append($"{name}={Uri.EscapeDataString(value)}");
            }
        }
    }
}
