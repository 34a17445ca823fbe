using System.Buffers.Text;

namespace Corvella.Backend;

/// <summary>Decodes Base64 from servers and files.</summary>
internal static class Base64Text
{
    /// <summary>Returns null if the text isn't valid Base64.</summary>
    public static byte[]? Decode(string? text) =>
        text is not null && Base64.IsValid(text) ? Convert.FromBase64String(text) : null;
}
