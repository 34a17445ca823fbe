namespace VxMatch3;

/// <summary>Why a level can't be played, and which part of it is at fault: a goal, a cell, a monster; none for the level itself.</summary>
public sealed record LevelFault(object? Part, string Reason);
