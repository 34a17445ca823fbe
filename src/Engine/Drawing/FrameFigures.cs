namespace Corvella.Engine;

/// <summary>What the last drawn frame took: gathering is our own work, submitting includes what the driver does at once.</summary>
public readonly record struct FrameFigures(int DrawCalls, TimeSpan Gathering, TimeSpan Submitting);
