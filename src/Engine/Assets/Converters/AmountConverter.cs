using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Engine;

/// <summary>Reads how many things the player gets. Refuses a number below 0: the player would lose things.</summary>
public sealed class AmountConverter : JsonConverter<int>
{
    public override int Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        int amount = reader.GetInt32();
        DataRule.Require(amount >= 0, $"{amount} would take instead of give.");
        return amount;
    }

    public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
