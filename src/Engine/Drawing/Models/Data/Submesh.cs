namespace Corvella.Engine;

/// <summary>A part of a mesh with its own material. <c>Surface</c> is the material's index in the model.</summary>
public readonly record struct Submesh(int FirstIndex, int IndexCount, int Surface = 0);
