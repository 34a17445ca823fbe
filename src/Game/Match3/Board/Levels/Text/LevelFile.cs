namespace VxMatch3;

/// <summary>A level with the file it was read from, so that a fault found later can name its line.</summary>
public sealed class LevelFile(string path, LevelDefinition level)
{
    private readonly Dictionary<object, int> lines = new(ReferenceEqualityComparer.Instance);

    public string Path { get; } = path;

    public LevelDefinition Level { get; } = level;

    public static LevelFile Read(string path) => new LevelReader(path, File.ReadAllText(path)).Read();

    /// <summary>Remembers the line from which a part of the level was read.</summary>
    public void SetLine(object part, int line) => lines[part] = line;

    /// <summary>The fault of a part of the level; without one, or for a part that no line names, of the first line.</summary>
    public LevelFormatException Fault(object? part, string reason) =>
        new(Path, part is null ? 1 : lines.GetValueOrDefault(part, 1), reason);
}
