namespace VxMatch3;

/// <summary>A level file that can't be read or played, with the line at fault.</summary>
public sealed class LevelFormatException(string file, int line, string reason)
    : FormatException($"{file}({line}): error LEVEL: {reason}")
{
    public string Reason { get; } = reason;

    public int Line { get; } = line;
}
