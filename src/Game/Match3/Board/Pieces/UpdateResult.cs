namespace VxMatch3;

/// <summary>
/// The result of a motion step: whether the piece moved, and the time that was left over when it arrived.
/// </summary>
public readonly record struct UpdateResult(bool wasTraveling, float leftOverDeltaTime);
