using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>For a text that names a server: an address that the game wouldn't call is an error of the file.</summary>
public sealed class SafeAddressConverter : JsonConverter<string>
{
    public override string? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        WebAddress.IsSafe(reader.GetString()) ? reader.GetString() : throw new JsonException($"{WebAddress.Rule}.");

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value);
}
