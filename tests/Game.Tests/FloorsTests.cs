using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Corvella.Game.Tests;

public sealed class FloorsTests
{
    /// <summary>The folders of src/Game as README.md lists them, the top floor first.</summary>
    private static readonly string[][] Floors =
    [
        ["Start", "LevelTools"],
        ["Analytics"],
        ["Cars"],
        ["Rooms"],
        ["Screens"],
        ["Economy"],
        ["Backend", "Payments"],
        ["Match3"],
        ["Framework", "Looks", "Persistence"],
    ];

    [Fact]
    public void A_floor_names_only_what_lies_below_it()
    {
        CodeFile[] files = [.. Floors.SelectMany(static (folders, floor) => folders.SelectMany(f => Read(f, floor)))];

        // A class whose parts stand on several floors belongs to the lowest.
        CodeFile[] types =
        [
            .. files
                .GroupBy(static file => (file.Namespace, file.Type))
                .Select(static parts => parts.MaxBy(p => p.Floor)!),
        ];

        string[] upward =
        [
            .. from file in files
            from type in types
            where type.Floor < file.Floor && file.Names(type)
            select $"{file.Path} names {type.Type}, which lies above it",
        ];
        Assert.True(upward.Length == 0, string.Join('\n', upward));
    }

    private static IEnumerable<CodeFile> Read(string folder, int floor, [CallerFilePath] string thisFile = "")
    {
        string game = Path.Combine(Path.GetDirectoryName(thisFile)!, "../../src/Game");
        return Directory
            .EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)
            .Select(path => new CodeFile(Path.GetRelativePath(game, path), floor, File.ReadAllText(path)));
    }

    /// <summary>A file declares the one type that it is named after.</summary>
    private sealed record CodeFile(string Path, int Floor, string Text)
    {
        private readonly HashSet<string> words = Find(@"(?<![.\w])[A-Z]\w+", Regex.Replace(Text, "//.*", ""));
        private readonly HashSet<string> namespaces = Find(@"(?<=^(using|namespace) )[\w.]+(?=;)", Text);

        public string Type { get; } = System.IO.Path.GetFileName(Path).Split('.')[0];

        public string Namespace { get; } = Find(@"(?<=^namespace )[\w.]+(?=;)", Text).Single();

        /// <summary>A word means the type only where its namespace is in sight.</summary>
        public bool Names(CodeFile type) =>
            words.Contains(type.Type) && namespaces.Any(seen => $"{seen}.".StartsWith($"{type.Namespace}."));

        private static HashSet<string> Find(string pattern, string text) =>
            [.. Regex.Matches(text, pattern, RegexOptions.Multiline).Select(static match => match.Value)];
    }
}
