using System.Buffers.Text;

namespace Corvella.Backend;

/// <summary>Reads Base64 that others have written.</summary>
internal static class Base64Text
{
    /// <summary>Null when the text is none.</summary>
    public static byte[]? Decode(string? text) =>
        text is not null && Base64.IsValid(text) ? Convert.FromBase64String(text) : null;
}
