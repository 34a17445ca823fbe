using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Payments;

/// <summary>Reads and writes the payment servers' records: their fields are the keys, and unknown keys are skipped.</summary>
public static class JsonHelper
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
    };

    public static string ToJson(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T ToObject<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("There is nothing in the text.");
}
