using Corvella.Engine;

namespace VxMatch3;

/// <summary>Marks the view of points that were won. Its <see cref="TransformBehaviour"/> moves it.</summary>
public sealed class PointsDisplayBehaviour : Component;
