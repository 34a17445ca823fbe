namespace VxMatch3;

/// <summary>A stage as the folder of levels shows it: the files that begin with one number.</summary>
/// <param name="Name">Of the first file.</param>
/// <param name="Boards">In the order of play.</param>
/// <param name="Band">How often the stage is meant to be won.</param>
public sealed record StageFiles(string Name, List<LevelDefinition> Boards, StageBand Band)
{
    /// <summary>The boards share their moves.</summary>
    public int Moves => Boards.Sum(static board => board.goals.movesCount);

    public static List<StageFiles> ReadAll(string folder)
    {
        List<StageFiles> stages = [];
        IEnumerable<string> paths = Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal);
        foreach (IGrouping<int, string> files in paths.GroupBy(Number))
        {
            List<LevelDefinition> boards = [.. files.Select(static file => LevelFile.Read(file).Level)];
            StageBand band = StageBand.Of(files.Key, boards[0], before: stages.LastOrDefault()?.Boards[0]);
            stages.Add(new StageFiles(Path.GetFileNameWithoutExtension(files.First()), boards, band));
        }

        return stages;
    }

    private static int Number(string path) =>
        int.TryParse(string.Concat(Path.GetFileName(path).TakeWhile(char.IsAsciiDigit)), out int number) ? number : 0;
}
