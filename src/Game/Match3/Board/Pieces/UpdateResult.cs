namespace VxMatch3;

/// <summary>Whether the piece moved, and how much time was left when it arrived.</summary>
public readonly record struct UpdateResult(bool wasTraveling, float leftOverDeltaTime);
