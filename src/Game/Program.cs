namespace Corvella;

/// <summary>Starts the game: the one place that ties the subsystems together.</summary>
public static class Program
{
    public static int Main() => 0;
}
