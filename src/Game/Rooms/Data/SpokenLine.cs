namespace Corvella.Rooms;

/// <summary>What one of the two who live here says.</summary>
/// <param name="speaker">Whose portrait is shown: "posy" or "tack".</param>
public sealed record SpokenLine(string speaker, string text);
