using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Payments;

/// <summary>
/// Reads and writes the JSON of the payment servers. Each key is the name of a record's field. Unknown keys are
/// ignored.
/// </summary>
public static class JsonHelper
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new TextOrNumber() },
    };

    public static string ToJson(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    /// <exception cref="JsonException">The text isn't a record of this type.</exception>
    public static T ToObject<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("There is nothing in the text.");

    /// <summary>
    /// Reads texts. Also accepts numbers, because some servers send amounts and order numbers without quotes.
    /// </summary>
    private sealed class TextOrNumber : JsonConverter<string>
    {
        public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number
                ? JsonElement.ParseValue(ref reader).GetRawText()
                : reader.GetString();

        public override void Write(Utf8JsonWriter writer, string text, JsonSerializerOptions options) =>
            writer.WriteStringValue(text);
    }
}
