namespace Corvella.Engine;

/// <summary>Where the game was started, for those who read along there.</summary>
public static class Terminal
{
    /// <param name="output">Of the console.</param>
    /// <param name="line">Is lost where it can't be printed.</param>
    public static void Print(TextWriter output, string line)
    {
        try
        {
            output.WriteLine(line);
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            // The terminal was closed, or what is printed goes to a full disk: no reason to stop playing.
        }
    }
}
