namespace Corvella.Rooms;

/// <summary>A line that one of the characters says.</summary>
/// <param name="speaker">The name of the speaker's portrait: "posy" or "tack".</param>
public sealed record SpokenLine(string speaker, string text);
