using System.Numerics;

namespace Corvella.Engine;

/// <summary>A material in a model's file. The game chooses the shader for it.</summary>
/// <param name="Color">Red, green, blue and opacity.</param>
/// <param name="Extras">The JSON that the model's author added; empty if there is none.</param>
public sealed record ModelSurface(string Name, Vector4 Color, bool IsTwoSided, string Extras);
