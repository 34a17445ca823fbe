using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads vectors like [0.5, 1].</summary>
internal sealed class Vector2Converter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        Span<float> numbers = stackalloc float[2];
        NumberList.ReadAll(ref reader, numbers);
        return new Vector2(numbers);
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
