using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads a sprite by its name, like "board/coin".</summary>
internal sealed class SpriteConverter(AssetStore assets) : JsonConverter<Sprite>
{
    public override Sprite? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String
            ? assets.Load<Sprite>(reader.GetString()!)
            : throw new JsonException("a picture is given by its name.");

    public override void Write(Utf8JsonWriter writer, Sprite value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
