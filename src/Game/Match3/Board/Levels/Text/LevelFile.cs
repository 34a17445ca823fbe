namespace VxMatch3;

/// <summary>A level with the file it was read from, so that a fault found later can name its line.</summary>
public sealed class LevelFile(string path, LevelDefinition level)
{
    private readonly Dictionary<object, int> lines = new(ReferenceEqualityComparer.Instance);

    public string Path { get; } = path;

    public LevelDefinition Level { get; } = level;

    public static LevelFile Read(string path) => new LevelReader(path, File.ReadAllText(path)).Read();

    /// <summary>Reads a level that must pass the <see cref="LevelCheck"/>.</summary>
    public static LevelFile ReadPlayable(string path)
    {
        LevelFile file = Read(path);
        return LevelCheck.FindFaults(file.Level) is [var fault, ..] ? throw file.Fault(fault) : file;
    }

    /// <summary>Remembers the line from which a part of the level was read.</summary>
    public void SetLine(object part, int line) => lines[part] = line;

    /// <summary>
    /// Creates the exception for a fault, with the line of the part at fault, or else the first line.
    /// </summary>
    public LevelFormatException Fault(LevelFault fault) =>
        new(Path, fault.Part is null ? 1 : lines.GetValueOrDefault(fault.Part, 1), fault.Reason);
}
