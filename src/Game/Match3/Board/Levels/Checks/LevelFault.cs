namespace VxMatch3;

/// <summary>
/// A reason why a level can't be played. The part at fault is a goal or a cell, for example; null means the whole
/// level.
/// </summary>
public sealed record LevelFault(object? Part, string Reason);
