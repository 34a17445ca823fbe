using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Corvella.Game.Tests;

/// <summary>The layers of the game's code, which README.md explains.</summary>
public sealed class LayersTests
{
    /// <summary>The folders of src/Game in each layer, beginning with the top layer.</summary>
    private static readonly string[][] Layers =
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
    public void Code_uses_only_its_own_layer_and_the_layers_below()
    {
        CodeFile[] files = [.. Layers.SelectMany(static (folders, layer) => folders.SelectMany(f => Read(f, layer)))];

        // A class with files in several layers belongs to the lowest.
        CodeFile[] types =
        [
            .. files
                .GroupBy(static file => (file.Namespace, file.Type))
                .Select(static parts => parts.MaxBy(p => p.Layer)!),
        ];

        string[] faults =
        [
            .. from file in files
            from type in types
            where type.Layer < file.Layer && file.Uses(type)
            select $"{file.Path} uses {type.Type} from a layer above",
        ];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    private static IEnumerable<CodeFile> Read(string folder, int layer, [CallerFilePath] string thisFile = "")
    {
        string game = Path.Combine(Path.GetDirectoryName(thisFile)!, "../../src/Game");
        return Directory
            .EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)
            .Select(path => new CodeFile(Path.GetRelativePath(game, path), layer, File.ReadAllText(path)));
    }

    /// <summary>A source file. It declares one type, whose name is the file's name.</summary>
    private sealed record CodeFile(string Path, int Layer, string Text)
    {
        private readonly HashSet<string> words = Find(@"(?<![.\w])[A-Z]\w+", Regex.Replace(Text, "//.*", ""));
        private readonly HashSet<string> namespaces = Find(@"(?<=^(using|namespace) )[\w.]+(?=;)", Text);

        public string Type { get; } = System.IO.Path.GetFileName(Path).Split('.')[0];

        public string Namespace { get; } = Find(@"(?<=^namespace )[\w.]+(?=;)", Text).Single();

        /// <summary>
        /// Whether this file uses the type: it contains the type's name, and can see the type's namespace.
        /// </summary>
        public bool Uses(CodeFile type) =>
            words.Contains(type.Type) && namespaces.Any(seen => $"{seen}.".StartsWith($"{type.Namespace}."));

        private static HashSet<string> Find(string pattern, string text) =>
            [.. Regex.Matches(text, pattern, RegexOptions.Multiline).Select(static match => match.Value)];
    }
}
