namespace VxMatch3;

/// <summary>A level that was read from a file, with the line number of each part, for error messages.</summary>
public sealed class LevelFile(string path, LevelDefinition level)
{
    private readonly Dictionary<object, int> lines = new(ReferenceEqualityComparer.Instance);

    public string Path { get; } = path;

    public LevelDefinition Level { get; } = level;

    public static LevelFile Read(string path) => new LevelReader(path, File.ReadAllText(path)).Read();

    /// <summary>Reads a level. Throws the first fault that <see cref="LevelCheck"/> finds.</summary>
    public static LevelFile ReadPlayable(string path)
    {
        LevelFile file = Read(path);
        List<LevelFault> faults = LevelCheck.FindFaults(file.Level);
        return faults.Count == 0 ? file : throw file.Fault(faults[0]);
    }

    public void SetLine(object part, int line) => lines[part] = line;

    /// <summary>Creates the exception for a fault, with the line of its part.</summary>
    public LevelFormatException Fault(LevelFault fault)
    {
        int line = fault.Part is null ? 1 : lines.GetValueOrDefault(fault.Part, defaultValue: 1);
        return new LevelFormatException(Path, line, fault.Reason);
    }
}
