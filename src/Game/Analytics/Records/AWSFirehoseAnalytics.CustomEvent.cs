using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Telemetry;

public sealed partial class AWSFirehoseAnalytics
{
    /// <summary>A record: named texts (attributes) and named numbers (metrics).</summary>
    public class CustomEvent
    {
        protected OrderedDictionary<string, string?> attributeDictionary { get; } = [];

        protected OrderedDictionary<string, double?> metricDictionary { get; } = [];

        public void AddAttribute(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value))
            {
                attributeDictionary[name] = value;
            }
        }

        public void AddMetric(string name, double value) => metricDictionary[name] = value;

        public virtual string SerializeToJSON()
        {
            List<string> groups = [];
            AddGroup(groups, "attribute", attributeDictionary, static text => Quoted(text!));
            AddGroup(groups, "metric", metricDictionary, static number => Formatted(number!.Value));
            return "{" + string.Join(',', groups) + "}";
        }

        private static string Quoted(string text) => VxFormat.JavaScriptStringEncode(text, addDoubleQuotes: true);

        private static string Formatted(double number) => number.ToString("G15", CultureInfo.InvariantCulture);

        private static void AddGroup<T>(
            List<string> groups,
            string kind,
            OrderedDictionary<string, T> members,
            Func<T, string> format
        )
        {
            if (members.Count == 0)
            {
                return;
            }

            List<string> written = [];
            foreach ((string key, T value) in members)
            {
                if (value is null)
                {
                    Host.Current.Log.Error($"{kind} key is null {key}");
                }
                else
                {
                    written.Add($"{Quoted(key)}:{format(value)}");
                }
            }

            groups.Add($"\"{kind}s\":" + "{" + string.Join(',', written) + "}");
        }
    }

    /// <summary>The record of a purchase. Unlike AddAttribute, its properties keep empty texts.</summary>
    public sealed class MonetizationEvent : CustomEvent
    {
        public string? ProductId
        {
            set => attributeDictionary[nameof(ProductId)] = value;
        }

        public double? ItemPrice
        {
            set => metricDictionary[nameof(ItemPrice)] = value;
        }

        public string? ItemPriceFormatted
        {
            set => attributeDictionary[nameof(ItemPriceFormatted)] = value;
        }

        public string? Currency
        {
            set => attributeDictionary[nameof(Currency)] = value;
        }

        public string? Store
        {
            set => attributeDictionary[nameof(Store)] = value;
        }
    }
}
