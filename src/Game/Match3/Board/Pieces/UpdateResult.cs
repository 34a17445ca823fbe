namespace VxMatch3;

/// <summary>What a motion step did: did anything move, and how much of its time was left on arrival.</summary>
public readonly record struct UpdateResult(bool wasTraveling, float leftOverDeltaTime);
