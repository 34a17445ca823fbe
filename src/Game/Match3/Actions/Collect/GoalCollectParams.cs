namespace VxMatch3;

/// <summary>The goal of a collected item, and the hit that destroyed the item.</summary>
public readonly record struct GoalCollectParams(Match3Goals.GoalBase? goal, SlotDestroyParams? destroyParams);
