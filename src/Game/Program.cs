namespace Corvella;

/// <summary>Starts the game: the one place that ties the subsystems together.</summary>
public static class Program
{
    public static int Main(string[] arguments) =>
        arguments is ["levels", ..] ? VxMatch3.LevelCommands.Run(arguments[1..]) : 0;
}
