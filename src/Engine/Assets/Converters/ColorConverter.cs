using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads colours like "#EE3B3F" or "#EE3B3F80".</summary>
internal sealed class ColorConverter : JsonConverter<Color>
{
    public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        try
        {
            return Color.FromHex(reader.GetString() ?? "");
        }
        catch (Exception problem) when (problem is FormatException or InvalidOperationException)
        {
            throw new JsonException("a colour is written like \"#EE3B3F\".");
        }
    }

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
