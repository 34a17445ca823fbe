namespace VxMatch3;

/// <summary>One motion step of a piece. If the piece arrives early, another step uses the rest of the time.</summary>
public readonly record struct UpdateParams(float udpateIteration, float deltaTime);
