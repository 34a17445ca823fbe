namespace Corvella.Engine;

/// <summary>A rigid piece of a model. Without a mesh, it is only a point.</summary>
/// <param name="Parent">The index of the parent, which is an earlier node; -1 for the root.</param>
public sealed record ModelNode(string Name, int Parent, Pose Rest, ModelMesh? Mesh);
