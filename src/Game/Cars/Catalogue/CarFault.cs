namespace Corvella.Cars;

/// <summary>Something in a car's files that would spoil or stop the work on it.</summary>
/// <param name="Subject">The name of the part, piece, group or view that it is in.</param>
/// <param name="Reason">Goes on from that name.</param>
public sealed record CarFault(string Subject, string Reason)
{
    /// <summary>As compilers tell it, with the line on which the subject is named.</summary>
    public string In(string file)
    {
        int line = Array.FindIndex(File.ReadAllLines(file), text => text.Contains($"\"name\": \"{Subject}\""));
        return $"{file}({Math.Max(line, 0) + 1}): {Subject} {Reason}.";
    }
}
