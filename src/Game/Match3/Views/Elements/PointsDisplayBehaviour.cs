using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of points that the player has won. A <see cref="TransformBehaviour"/> moves it.</summary>
public sealed class PointsDisplayBehaviour : Component;
