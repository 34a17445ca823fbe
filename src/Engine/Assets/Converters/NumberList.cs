using System.Text.Json;

namespace Corvella.Engine;

/// <summary>Reads a few numbers in brackets, as in vectors and key frames.</summary>
internal static class NumberList
{
    /// <summary>Fills the span and returns how many numbers there were.</summary>
    public static int Read(ref Utf8JsonReader reader, scoped Span<float> numbers)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
        {
            throw new JsonException("numbers in brackets are expected here.");
        }

        int count = 0;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            if (count == numbers.Length || reader.TokenType != JsonTokenType.Number)
            {
                throw new JsonException($"at most {numbers.Length} numbers are expected here, and nothing else.");
            }

            numbers[count++] = reader.GetSingle();
        }

        return count;
    }

    public static void ReadAll(ref Utf8JsonReader reader, scoped Span<float> numbers)
    {
        if (Read(ref reader, numbers) != numbers.Length)
        {
            throw new JsonException($"{numbers.Length} numbers are expected here.");
        }
    }
}
