using System.Diagnostics;

namespace VxMatch3;

/// <summary>
/// The level designer's commands: "levels play" measures how hard levels are, "levels show" plays one in a window, and
/// "levels frames" measures what its frames cost.
/// </summary>
public static class LevelCommands
{
    private const string Usage = """
        usage: levels play <levels folder> <games> [part of a file name]
               levels show <level file> <seconds> [folder for pictures]
               levels frames <level file> <seconds>
        """;

    public static int Run(string[] arguments)
    {
        if (arguments is ["play", var folder, var games, ..] && int.TryParse(games, out int count))
        {
            return Play(folder, count, arguments.ElementAtOrDefault(3) ?? "");
        }

        if (arguments is ["show", var shownPath, var time, ..] && double.TryParse(time, out double seconds))
        {
            LevelWindow.Show(LevelFile.Read(shownPath).Level, seconds, arguments.ElementAtOrDefault(3));
            return 0;
        }

        if (arguments is ["frames", var path, var length] && int.TryParse(length, out int wholeSeconds))
        {
            LevelWindow.Measure(LevelFile.Read(path).Level, wholeSeconds);
            return 0;
        }

        Console.Error.WriteLine(Usage);
        return 2;
    }

    private static int Play(string folder, int games, string part)
    {
        foreach (string path in Directory.GetFiles(folder, $"*{part}*.txt").Order(StringComparer.Ordinal))
        {
            var watch = Stopwatch.StartNew();
            LevelDefinition level = LevelFile.Read(path).Level;
            GameResults results = new LevelTrial([level]).Play(games);
            int[] moves = [.. results.gameResults.Select(r => r.numberOfMoves).Order()];
            int unfinished = results.gameResults.Count(r => !r.isComplete);
            Console.WriteLine(
                $"{Path.GetFileNameWithoutExtension(path), -28} {level.difficulty, -9} {level.goals.movesCount} moves: "
                    + $"{results.ShareWonWithin(level.goals.movesCount), 4:P0} won, "
                    + $"needed {moves[0]}..{moves[moves.Length / 2]}..{moves[^1]}, "
                    + $"{unfinished} unfinished, {watch.Elapsed.TotalSeconds:0.0} s"
            );
            if (part.Length > 0)
            {
                Console.Write(results.Histogram());
            }
        }

        return 0;
    }
}
