using System.Diagnostics;

namespace VxMatch3;

/// <summary>The level designer's commands: they play levels, measure them and look for faults.</summary>
public static class LevelCommands
{
    private const string Usage = """
        levels check <levels folder>                                faults that would spoil a level; the build asks
        levels play <levels folder> <games> [part of a file name]   how many moves each level takes
        levels soak <levels folder> <games> [part of a file name]   games that go wrong
        levels show <level file> <seconds> [folder for pictures]    one game in a window
        levels frames <level file> <seconds>                        what the frames of a game cost
        levels film <level file> <folder for pictures> <script>     one move: "3,3=B 4,3=H 3,3 to 4,3"
        """;

    public static int Run(string[] arguments)
    {
        if (arguments is ["check", var levels])
        {
            return Check(levels);
        }

        if (arguments is ["film", var filmed, var folder, var script])
        {
            new LevelFilm(LevelFile.Read(filmed).Level, script).Save(folder);
            return 0;
        }

        if (arguments is not [var command, var path, var number, ..] || !int.TryParse(number, out int count))
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        string? last = arguments.ElementAtOrDefault(3);
        switch (command)
        {
            case "play":
                return Play(path, count, last ?? "");
            case "soak":
                return Soak(path, count, last ?? "");
            case "show":
                LevelWindow.Show(LevelFile.Read(path).Level, count, last);
                return 0;
            case "frames":
                LevelWindow.Measure(LevelFile.Read(path).Level, count);
                return 0;
            default:
                Console.Error.WriteLine(Usage);
                return 2;
        }
    }

    /// <summary>Prints faults in the form in which builds and editors know errors.</summary>
    private static int Check(string folder)
    {
        string[] faults = [.. LevelFiles(folder, "").AsParallel().AsOrdered().SelectMany(FaultsOf)];
        Array.ForEach(faults, Console.WriteLine);
        return faults.Length == 0 ? 0 : 1;
    }

    private static IEnumerable<string> FaultsOf(string path)
    {
        try
        {
            LevelFile file = LevelFile.Read(path);
            return LevelRehearsal.FindFaults(file.Level).Select(fault => file.Fault(fault).Message);
        }
        catch (LevelFormatException problem)
        {
            return [problem.Message];
        }
    }

    private static int Play(string folder, int games, string part)
    {
        foreach (string path in LevelFiles(folder, part))
        {
            var watch = Stopwatch.StartNew();
            LevelDefinition level = LevelFile.Read(path).Level;
            GameResults results = new LevelTrial([level]).Play(games);
            int unfinished = results.gameResults.Count(r => !r.isComplete);
            Console.WriteLine(
                $"{Path.GetFileNameWithoutExtension(path), -28} {level.difficulty, -9} {level.goals.movesCount} moves: "
                    + $"{results.ShareWonWithin(level.goals.movesCount), 4:P0} won, "
                    + $"95 % in {results.MovesForShare(0.95f)}, 60 % in {results.MovesForShare(0.6f)}, "
                    + $"25 % in {results.MovesForShare(0.25f)} moves, "
                    + $"{unfinished} unfinished, {watch.Elapsed.TotalSeconds:0.0} s"
            );
            if (part.Length > 0)
            {
                Console.Write(results.Histogram());
            }
        }

        return 0;
    }

    /// <summary>Plays every level with a check of the board after every move; prints the faults, a kind once a level.</summary>
    private static int Soak(string folder, int games, string part)
    {
        int faults = 0;
        foreach (string path in LevelFiles(folder, part))
        {
            var soak = new LevelSoak(LevelFile.Read(path).Level);
            foreach (string fault in soak.Run(games))
            {
                Console.WriteLine($"{Path.GetFileName(path)}: {fault}");
                faults++;
            }
        }

        Console.WriteLine($"{faults} faults");
        return faults == 0 ? 0 : 1;
    }

    private static IEnumerable<string> LevelFiles(string folder, string part) =>
        Directory.GetFiles(folder, $"*{part}*.txt").Order(StringComparer.Ordinal);
}
