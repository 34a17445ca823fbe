namespace Corvella.Engine;

/// <summary>A rigid piece of a model, or a mere point of it.</summary>
/// <param name="Parent">The number of an earlier node; -1 for the root.</param>
public sealed record ModelNode(string Name, int Parent, Pose Rest, ModelMesh? Mesh);
