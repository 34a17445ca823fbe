namespace Corvella.Engine;

/// <summary>A letter of a laid out text: its start on the base line, in canvas units from the middle of the frame.</summary>
public readonly record struct PlacedGlyph(Glyph Glyph, float X, float Y);
