namespace VxMatch3;

/// <summary>
/// One motion step of a piece. An update may have several, numbered from 0; each gets the time left over by the one
/// before.
/// </summary>
public readonly record struct UpdateParams(float udpateIteration, float deltaTime);
