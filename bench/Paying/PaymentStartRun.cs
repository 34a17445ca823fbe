using System.Diagnostics;
using System.Text.Json.Nodes;
using Corvella.Server.Tests;
using Corvella.Window.Tests.Playing;

namespace Corvella.Bench;

/// <summary>Compares the game's start with and without payment settings, for players who never open the shop.</summary>
public static class PaymentStartRun
{
    private static readonly string[] PaymentSettings =
    [
        "payCenterUrl",
        "payCenterAppKey",
        "payCenterAppSecret",
        "authKey",
    ];

    public static void Print(string program, int count)
    {
        PlayedGame.Program = Path.GetFullPath(program);
        using RunningServer server = Buyer.NewServer();
        JsonObject services = JsonNode.Parse(File.ReadAllText(server.ServicesFile))!.AsObject();
        Array.ForEach(PaymentSettings, name => services.Remove(name));
        string plainFile = Path.Combine(server.Folder, "without-payments.json");
        File.WriteAllText(plainFile, services.ToJsonString());

        // Measured in turn, so that other work of the computer affects both equally.
        (List<Start> firstWithout, List<Start> firstWith, List<Start> laterWithout, List<Start> laterWith) = (
            [],
            [],
            [],
            []
        );
        for (int i = 0; i < count; i++)
        {
            (string without, string with) = (
                Path.Combine(server.Folder, $"without {i}"),
                Path.Combine(server.Folder, $"with {i}")
            );
            firstWithout.Add(Measure(without, plainFile));
            firstWith.Add(Measure(with, server.ServicesFile));
            laterWithout.Add(Measure(without, plainFile));
            laterWith.Add(Measure(with, server.ServicesFile));
        }

        Console.WriteLine($"medians of {count}           without payments      with");
        Compare("a new player", firstWithout, firstWith);
        Compare("the next start", laterWithout, laterWith);
    }

    private static Start Measure(string dataFolder, string servicesFile)
    {
        using PlayedGame game = new("bench", "--data", dataFolder, "--services", servicesFile);
        game.Until("the home screen can be used", static screen => screen.IsHome);
        double processorSeconds = game.Measure().TotalProcessorTime.TotalSeconds;
        Thread.Sleep(3000);
        Process process = game.Measure();
        Start start = new(
            game.History.Find(static screen => screen.IsHome)!.Seconds,
            processorSeconds,
            process.WorkingSet64 / 1e6,
            [
                .. File.ReadLines($"/proc/{process.Id}/maps")
                    .Where(IsLibrary)
                    .Select(static line => Path.GetFileName(line)),
            ]
        );
        game.Close();
        return start;
    }

    private static bool IsLibrary(string mapping) => mapping.EndsWith(".dll") || mapping.Contains(".so");

    private static void Compare(string title, List<Start> without, List<Start> with)
    {
        Console.WriteLine(title);
        Row("home usable, s", static start => start.Seconds);
        Row("processor till then, s", static start => start.ProcessorSeconds);
        Row("resident, MB", static start => start.Megabytes);
        Row("libraries loaded", static start => start.Libraries.Count);
        string[] more = [.. LibrariesOf(with).Except(LibrariesOf(without))];
        Console.WriteLine($"  only with payments: {(more.Length == 0 ? "none" : string.Join(", ", more))}");

        void Row(string name, Func<Start, double> figure) =>
            Console.WriteLine(
                $"  {name, -28}{without.Select(figure).Median(), 10:0.00}{with.Select(figure).Median(), 10:0.00}"
            );
    }

    private static IEnumerable<string> LibrariesOf(List<Start> starts) =>
        starts.SelectMany(static start => start.Libraries);

    /// <summary>The time, memory and libraries that the game needed until its home screen could be used.</summary>
    private sealed record Start(double Seconds, double ProcessorSeconds, double Megabytes, HashSet<string> Libraries);
}
