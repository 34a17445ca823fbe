namespace Corvella.Engine;

/// <summary>A letter in a text, with its start on the base line in canvas units from the middle of the frame.</summary>
public readonly record struct PlacedGlyph(Glyph Glyph, float X, float Y);
