namespace Corvella.Engine;

/// <summary>The game's window can't be opened.</summary>
/// <param name="message">For the player.</param>
/// <param name="reason">The window library's own words: who asks for help has nothing else to tell.</param>
public sealed class WindowException(string message, string? reason) : Exception($"{message}\n({reason})");
