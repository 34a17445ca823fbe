namespace Corvella.Engine;

/// <summary>What the last drawn frame took: gathering is our own work, without what the driver does.</summary>
public readonly record struct FrameFigures(int DrawCalls, TimeSpan Gathering);
