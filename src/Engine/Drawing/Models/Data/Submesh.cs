namespace Corvella.Engine;

/// <summary>
/// The part of a mesh's indices that one material covers, with the number of its surface in the model.
/// </summary>
public readonly record struct Submesh(int FirstIndex, int IndexCount, int Surface = 0);
