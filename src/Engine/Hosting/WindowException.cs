namespace Corvella.Engine;

/// <summary>The game's window can't be opened.</summary>
public sealed class WindowException(string message) : Exception(message);
