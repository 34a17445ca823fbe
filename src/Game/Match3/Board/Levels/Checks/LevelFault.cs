namespace VxMatch3;

/// <summary>
/// A reason why a level can't be played, and the part at fault, such as a goal or a cell; null for the whole level.
/// </summary>
public sealed record LevelFault(object? Part, string Reason);
