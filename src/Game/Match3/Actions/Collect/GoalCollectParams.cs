namespace VxMatch3;

/// <summary>Tells the game which goal a collected item counts for, and what destroyed the item.</summary>
public readonly record struct GoalCollectParams(Match3Goals.GoalBase? goal, SlotDestroyParams? destroyParams);
