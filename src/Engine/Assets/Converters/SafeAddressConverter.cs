using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads the address of a server or of a web page. Refuses an address that isn't safe.</summary>
public sealed class SafeAddressConverter : JsonConverter<string>
{
    public override string? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        string? address = reader.GetString();
        return WebAddress.IsSafe(address) ? address : throw new JsonException($"{WebAddress.Rule}.");
    }

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value);
}
