namespace Corvella.Engine;

/// <summary>A letter's picture and measures, in parts of the font size; the frame lies around its start on the base line.</summary>
public readonly record struct Glyph(Rect Frame, Rect Region, float Advance);
