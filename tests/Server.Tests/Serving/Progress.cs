namespace Corvella.Server.Tests;

/// <summary>How far a device is; it is whole when all its saves stem from the same moment of play.</summary>
public readonly record struct Progress(int Mark, int Stages, int Coins, bool IsWhole = true);
