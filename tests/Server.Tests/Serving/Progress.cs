namespace Corvella.Server.Tests;

/// <summary>A device's progress. It is whole if all saves are from the same <see cref="Device.Play"/>.</summary>
public readonly record struct Progress(int Mark, int Stages, int Coins, bool IsWhole = true);
