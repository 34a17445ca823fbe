namespace VxMatch3;

/// <summary>A stage, read from the files in the folder of levels that begin with the same number.</summary>
/// <param name="Name">The name of the first file.</param>
/// <param name="Boards">The boards, in the order of play.</param>
/// <param name="Band">How often the stage should be won.</param>
public sealed record StageFiles(string Name, List<LevelDefinition> Boards, StageBand Band)
{
    /// <summary>The moves for the whole stage: its boards share them.</summary>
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
