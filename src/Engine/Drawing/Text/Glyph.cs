namespace Corvella.Engine;

/// <summary>
/// A letter's picture and measures, as shares of the font size. The frame is relative to the letter's start on the base
/// line.
/// </summary>
public readonly record struct Glyph(Rect Frame, Rect Region, float Advance);
