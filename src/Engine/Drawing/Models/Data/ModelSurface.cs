using System.Numerics;

namespace Corvella.Engine;

/// <summary>What a model's file says of one of its materials; the game chooses the shader.</summary>
/// <param name="Color">Red, green, blue and opacity.</param>
/// <param name="Extras">The JSON that the model's maker added; empty when there is none.</param>
public sealed record ModelSurface(string Name, Vector4 Color, bool IsTwoSided, string Extras);
