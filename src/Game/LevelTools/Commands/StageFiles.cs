namespace VxMatch3;

/// <summary>A stage with all its boards: the level files whose names begin with the same number.</summary>
/// <param name="Name">The name of the first file.</param>
/// <param name="Boards">The boards, in the order of play.</param>
/// <param name="Band">How often the stage should be won.</param>
public sealed record StageFiles(string Name, List<LevelDefinition> Boards, StageBand Band)
{
    /// <summary>The number of moves for all boards together.</summary>
    public int Moves => Boards.Sum(static board => board.goals.movesCount);

    public static List<StageFiles> ReadAll(string folder)
    {
        List<StageFiles> stages = [];
        IEnumerable<string> paths = Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal);
        foreach (IGrouping<int, string> files in paths.GroupBy(NumberOf))
        {
            int number = files.Key;
            List<LevelDefinition> boards = [.. files.Select(static file => LevelFile.Read(file).Level)];
            LevelDefinition? previous = stages.LastOrDefault()?.Boards[0];
            StageBand band = StageBand.Of(number, boards[0], previous);
            stages.Add(new StageFiles(Path.GetFileNameWithoutExtension(files.First()), boards, band));
        }

        return stages;
    }

    private static int NumberOf(string path)
    {
        string digits = string.Concat(Path.GetFileName(path).TakeWhile(char.IsAsciiDigit));
        return int.TryParse(digits, out int number) ? number : 0;
    }
}
