namespace Corvella.Engine;

/// <summary>
/// What the last drawn frame took: gathering is our own work, without what the driver does; loading is
/// the time that it waited for pictures.
/// </summary>
public readonly record struct FrameFigures(int DrawCalls, TimeSpan Gathering, TimeSpan Loading);
