namespace Corvella.Engine;

/// <summary>
/// Letters as distances to their outlines, which stay sharp at every size and give outlines and soft shadows for free.
/// </summary>
public sealed class Font(string name, Texture field, float spread, float ascent, float descent)
{
    private readonly Glyph[] latin = new Glyph[0x250];
    private readonly bool[] hasLatin = new bool[0x250];
    private readonly Dictionary<char, Glyph> others = [];
    private readonly Dictionary<(char, char), float> kerning = [];

    public string Name { get; } = name;

    public Texture Field { get; } = field;

    /// <summary>How far from an outline the field still tells distances, in parts of the font size.</summary>
    public float Spread { get; } = spread;

    /// <summary>From the base line to the top of a line, in parts of the font size.</summary>
    public float Ascent { get; } = ascent;

    /// <summary>From the base line down to the bottom of a line, in parts of the font size.</summary>
    public float Descent { get; } = descent;

    /// <summary>The letter, or a question mark for one that the font doesn't have.</summary>
    public Glyph this[char letter] =>
        letter < latin.Length && hasLatin[letter] ? latin[letter]
        : others.TryGetValue(letter, out Glyph glyph) ? glyph
        : latin['?'];

    /// <summary>How much closer (below 0) or farther two letters stand than their widths say.</summary>
    public float Kerning(char left, char right) => kerning.Count == 0 ? 0 : kerning.GetValueOrDefault((left, right));

    internal void Add(char letter, Glyph glyph)
    {
        if (letter < latin.Length)
        {
            latin[letter] = glyph;
            hasLatin[letter] = true;
        }
        else
        {
            others[letter] = glyph;
        }
    }

    internal void AddKerning(char left, char right, float distance) => kerning[(left, right)] = distance;
}
