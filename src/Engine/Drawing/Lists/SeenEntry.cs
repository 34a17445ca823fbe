namespace Corvella.Engine;

/// <summary>A renderer in drawing order, with the innermost mask above it (-1 for none).</summary>
internal readonly record struct SeenEntry(Renderer Renderer, int Mask);
