using Corvella.Engine;

namespace VxMatch3;

/// <summary>Marks the view of points that were won; they move by their transform view.</summary>
public sealed class PointsDisplayBehaviour : Component;
