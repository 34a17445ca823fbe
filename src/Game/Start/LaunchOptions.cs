using System.Globalization;

namespace Corvella;

/// <summary>What may follow the game's name on the command line.</summary>
public sealed record LaunchOptions
{
    public const string Usage = """
        usage: Corvella [--data <folder>] [--pictures <folder>] [--report <file>] [--size <width>x<height>]
                        [--seconds <n>] [--seed <n>] [--level <name>] [--services <file>]
                        [--developer] [--edit <levels folder>]
        """;

    /// <summary>Where progress is kept; the user's usual place if null.</summary>
    public string? DataFolder { get; private init; }

    /// <summary>Names the servers; if null, the file of services in the data folder does, where there is one.</summary>
    public string? ServicesFile { get; private init; }

    /// <summary>Gets a picture of the screen each time it has changed.</summary>
    public string? PictureFolder { get; private init; }

    /// <summary>Gets a line with what the window shows, each time it has changed.</summary>
    public string? ReportFile { get; private init; }

    /// <summary>Of the window; if null, the usual one as far as the screen has room.</summary>
    public (int Width, int Height)? Size { get; private init; }

    /// <summary>Ends the game after so long; for measurements and checks.</summary>
    public double Seconds { get; private init; } = double.PositiveInfinity;

    /// <summary>False in a check or a measurement: nobody sits there to click a message away.</summary>
    public bool IsAttended => PictureFolder is null && ReportFile is null && double.IsPositiveInfinity(Seconds);

    /// <summary>The same number deals the same boards.</summary>
    public int Seed { get; private init; } = Environment.TickCount;

    /// <summary>Opens this level at once; null starts at home.</summary>
    public string? Level { get; private init; }

    /// <summary>Opens the level editor on the files of this folder.</summary>
    public string? EditedLevels { get; private init; }

    /// <summary>Opens the screens and keys that are for those who make the game.</summary>
    public bool IsForDeveloper { get; private init; }

    /// <summary>Null when the words make no sense.</summary>
    public static LaunchOptions? Read(ReadOnlySpan<string> words) => new LaunchOptions().With(words);

    private LaunchOptions? With(ReadOnlySpan<string> words) =>
        words switch
        {
            [] => this,
            ["--developer", .. var rest] => (this with { IsForDeveloper = true }).With(rest),
            [string name, string value, .. var rest] => With(name, value)?.With(rest),
            _ => null,
        };

    private LaunchOptions? With(string name, string value) =>
        name switch
        {
            "--data" => this with { DataFolder = value },
            "--services" => this with { ServicesFile = value },
            "--pictures" => this with { PictureFolder = value },
            "--report" => this with { ReportFile = value },
            "--seed" when int.TryParse(value, out int seed) => this with { Seed = seed },
            "--size" => WithSize(value.Split('x')),
            "--seconds" when double.TryParse(value, CultureInfo.InvariantCulture, out double seconds) => this with
            {
                Seconds = seconds,
            },
            "--level" => this with { Level = value },
            "--edit" when Directory.Exists(value) => this with { EditedLevels = value },
            _ => null,
        };

    private LaunchOptions? WithSize(string[] sides) =>
        sides.Length == 2
        && int.TryParse(sides[0], out int width)
        && int.TryParse(sides[1], out int height)
        && width > 0
        && height > 0
            ? this with
            {
                Size = (width, height),
            }
            : null;
}
