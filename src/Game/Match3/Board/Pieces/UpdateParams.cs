namespace VxMatch3;

/// <summary>One motion step of a piece: the first of an update is number 0, and each gets the time the last left over.</summary>
public readonly record struct UpdateParams(float udpateIteration, float deltaTime);
