using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads a range like [0.4, 0.6], or a single number like 0.5 as both of its ends.</summary>
internal sealed class BetweenConverter : JsonConverter<Between>
{
    public override Between Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number)
        {
            return reader.GetSingle();
        }

        Span<float> ends = stackalloc float[2];
        NumberList.ReadAll(ref reader, ends);
        return new Between(ends[0], ends[1]);
    }

    public override void Write(Utf8JsonWriter writer, Between value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
