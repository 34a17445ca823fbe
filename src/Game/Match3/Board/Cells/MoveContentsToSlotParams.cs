namespace VxMatch3;

/// <summary>How gravity moved the contents of a cell into the next one.</summary>
public readonly record struct MoveContentsToSlotParams(bool isFromPortal);
