namespace Corvella.Engine;

/// <summary>The game's window can't be opened.</summary>
/// <param name="message">The message for the player.</param>
/// <param name="reason">The window library's own message, so that players can tell it to support.</param>
public sealed class WindowException(string message, string? reason) : Exception($"{message}\n({reason})");
