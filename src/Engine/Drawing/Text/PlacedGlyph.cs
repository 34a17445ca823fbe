namespace Corvella.Engine;

/// <summary>A letter, and its start on the base line, in canvas units from the middle of the text's frame.</summary>
public readonly record struct PlacedGlyph(Glyph Glyph, float X, float Y);
