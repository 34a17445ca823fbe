namespace Corvella.Engine;

/// <summary>A file full of pictures, and what is known of it before it is read.</summary>
public readonly record struct PageEntry(string File, int Width, int Height, bool Repeats);
