using Corvella.Engine;

namespace VxMatch3;

/// <summary>The level designer's commands: they play levels, measure them and look for faults.</summary>
public static class LevelCommands
{
    private const string Usage = """
        levels check <levels folder> <stage list>                   faults that would spoil a level; the build asks
        levels record <levels folder> <file>                        a won game of each stage, for the tests
        levels play <levels folder> <games> [part of a file name]   how many moves each level takes
        levels soak <levels folder> <games> [part of a file name]   games that go wrong
        levels show <level file> <seconds> [folder for pictures]    one game in a window
        levels frames <level file> <seconds>                        what the frames of a game cost
        levels film <level file> <seconds> <folder> <script>        one move, like "3,3=B 4,3=H 3,3 to 4,3"
        """;

    public static int Run(string[] arguments)
    {
        try
        {
            return Choose(arguments);
        }
        catch (Exception problem) when (problem is FormatException or IOException or WindowException)
        {
            Console.Error.WriteLine(problem.Message);
            return 2;
        }
    }

    private static int Choose(string[] arguments)
    {
        _ = int.TryParse(arguments.ElementAtOrDefault(2), out int count);
        string? last = arguments.ElementAtOrDefault(3);
        switch (arguments)
        {
            case ["check", var folder, var stages]:
                return Check(folder, stages);
            case ["record", var folder, var file]:
                Record(folder, file);
                return 0;
            case ["play", var folder, ..] when count > 0:
                Play(folder, count, last ?? "");
                return 0;
            case ["soak", var folder, ..] when count > 0:
                return Soak(folder, count, last ?? "");
            case ["show", var file, ..] when count > 0:
                LevelWindow.Watch(LevelFile.Read(file).Level, count, last);
                return 0;
            case ["frames", var file, _] when count > 0:
                LevelWindow.Measure(LevelFile.Read(file).Level, count);
                return 0;
            case ["film", var file, _, var folder, var script] when count > 0:
                new LevelFilm(LevelFile.Read(file).Level, script).Save(folder, count);
                return 0;
            default:
                Console.Error.WriteLine(Usage);
                return 2;
        }
    }

    private static int Check(string folder, string stages)
    {
        List<string> faults = LevelFolderCheck.FindFaults(folder, stages);
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>To be done whenever rules or levels change on purpose.</summary>
    private static void Record(string folder, string file)
    {
        using HeadlessHost host = new();
        File.WriteAllLines(file, Stages(folder, "").Select(static stage => $"{RecordedGame.Record(stage.Boards)}"));
    }

    private static void Play(string folder, int games, string part)
    {
        foreach ((string name, List<LevelDefinition> boards) in Stages(folder, part))
        {
            GameResults results = new LevelTrial(boards).Play(games);
            int moves = boards.Sum(static board => board.goals.movesCount);
            int unfinished = results.gameResults.Count(static result => !result.isComplete);
            Console.WriteLine(
                $"{name, -28} {boards[0].difficulty, -9} {moves} moves: {results.ShareWonWithin(moves), 4:P0} won, "
                    + $"95 % in {results.MovesForShare(0.95f)}, 60 % in {results.MovesForShare(0.6f)}, "
                    + $"25 % in {results.MovesForShare(0.25f)} moves, {unfinished} unfinished"
            );
            if (part.Length > 0)
            {
                Console.Write(results.Histogram());
            }
        }
    }

    /// <summary>Plays every level with a check of the board after every move; prints the faults, a kind once a level.</summary>
    private static int Soak(string folder, int games, string part)
    {
        int faults = 0;
        foreach ((string name, List<LevelDefinition> boards) in Stages(folder, part))
        {
            foreach (string fault in new LevelSoak(boards).Run(games))
            {
                Console.WriteLine($"{name}: {fault}");
                faults++;
            }
        }

        Console.WriteLine($"{faults} faults");
        return faults == 0 ? 0 : 1;
    }

    /// <summary>The levels of a folder; files of one number are the boards of one stage.</summary>
    private static IEnumerable<(string Name, List<LevelDefinition> Boards)> Stages(string folder, string part) =>
        LevelFiles(folder, part)
            .GroupBy(static path => string.Concat(Path.GetFileName(path).TakeWhile(char.IsAsciiDigit)))
            .Select(static files =>
                (Path.GetFileNameWithoutExtension(files.First()), files.Select(f => LevelFile.Read(f).Level).ToList())
            );

    private static IEnumerable<string> LevelFiles(string folder, string part) =>
        Directory.GetFiles(folder, $"*{part}*.txt").Order(StringComparer.Ordinal);
}
