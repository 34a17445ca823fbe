using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Telemetry;

public sealed partial class AWSFirehoseAnalytics
{
    /// <summary>One record: texts and numbers by name, in the order in which each was first set.</summary>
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
            string[] groups =
            [
                .. Group("attribute", attributeDictionary, static text => Quoted(text!)),
                .. Group(
                    "metric",
                    metricDictionary,
                    static number => number!.Value.ToString("G15", CultureInfo.InvariantCulture)
                ),
            ];
            return $"{{{string.Join(',', groups)}}}";
        }

        private static string Quoted(string text) => VxFormat.JavaScriptStringEncode(text, addDoubleQuotes: true);

        private static string[] Group<T>(string kind, OrderedDictionary<string, T> members, Func<T, string> write)
        {
            List<string> written = [];
            foreach ((string key, T value) in members)
            {
                if (value is null)
                {
                    Host.Current.Log.Error($"{kind} key is null {key}");
                }
                else
                {
                    written.Add($"{Quoted(key)}:{write(value)}");
                }
            }

            return members.Count == 0 ? [] : [$"\"{kind}s\":{{{string.Join(',', written)}}}"];
        }
    }

    /// <summary>The record of a purchase. It contains its own members even if they are empty.</summary>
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
