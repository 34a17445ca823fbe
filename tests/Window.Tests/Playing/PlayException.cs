namespace Corvella.Window.Tests.Playing;

/// <summary>The game didn't do what a player expects.</summary>
public sealed class PlayException(string message) : Exception(message);
