namespace Corvella.Engine;

/// <summary>A page in the picture index: the name and the size of a file that contains many pictures.</summary>
public readonly record struct PageEntry(string File, int Width, int Height, bool Repeats);
