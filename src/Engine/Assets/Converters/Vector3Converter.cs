using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads vectors like [0.5, 1, 0].</summary>
internal sealed class Vector3Converter : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        Span<float> numbers = stackalloc float[3];
        NumberList.ReadAll(ref reader, numbers);
        return new Vector3(numbers);
    }

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
