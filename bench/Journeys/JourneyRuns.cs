using Corvella.Game.Tests.Journeys;

namespace Corvella.Bench;

/// <summary>
/// Plays the whole game several times, and prints the figures by which prices and gifts are chosen. Fails if a game
/// doesn't end, or logs a warning or an error.
/// </summary>
public static class JourneyRuns
{
    public static void Print(int count, int cores)
    {
        Diary[] diaries = new Diary[count];
        Parallel.For(
            0,
            count,
            new ParallelOptions { MaxDegreeOfParallelism = cores },
            i => diaries[i] = Play(seed: i + 1)
        );
        Print(diaries);
    }

    public static void Print(Diary[] diaries)
    {
        Console.WriteLine(
            $"{$"{diaries.Length} journeys finished", -52}{"least", 8}{"10 %", 8}{"median", 8}{"90 %", 8}{"most", 8}"
        );
        Row("most wins from one purchase to the next", static diary => diary.MostWinsForAPurchase);
        Row("wins until all is owned", static diary => diary.WinsWhenAllWasOwned);
        Row("waits for a life before stage 20", static diary => diary.WaitsForLife.Count(static stage => stage < 20));
        Row("waits for a life in all", static diary => diary.WaitsForLife.Count);
        Row("games", static diary => diary.Games);
        Row("losses (the moves ran out)", static diary => diary.Losses.Count);
        Row(
            "losses for one at which more moves are affordable",
            static diary => (double)diary.Losses.Count / diary.AffordableLosses.Count
        );
        Row("stage by which every booster and hammer has come", static diary => diary.FirstOwned.Values.Max());
        Row("boosters taken along", static diary => diary.Boosters.Count);
        Row("hammers used", static diary => diary.Hammers.Count);
        Row("coins spent", static diary => diary.CoinsSpent);
        Row("coins left", static diary => diary.CoinsLeft);
        Row("hours", static diary => diary.Duration.TotalHours);

        IEnumerable<string> hardest = diaries
            .SelectMany(static diary => diary.Losses)
            .CountBy(static stage => stage)
            .OrderByDescending(static stage => stage.Value)
            .Take(10)
            .Select(stage => $"{stage.Key}: {(double)stage.Value / diaries.Length:0.#}");
        Console.WriteLine($"Stages with most losses a journey: {string.Join(", ", hardest)}");

        string[] complaints = [.. diaries.SelectMany(static diary => diary.Complaints)];
        Console.WriteLine(string.Join('\n', [$"{complaints.Length} warnings and errors in the log", .. complaints]));
        Environment.ExitCode = complaints.Length > 0 ? 1 : 0;

        void Row(string name, Func<Diary, double> figure)
        {
            double[] sorted = [.. diaries.Select(figure).Order()];
            IEnumerable<double> shown = ((double[])[0, 0.1, 0.5, 0.9, 1]).Select(share =>
                sorted[(int)Math.Round(share * (sorted.Length - 1))]
            );
            Console.WriteLine($"{name, -52}{string.Concat(shown.Select(static value => $"{value, 8:0.#}"))}");
        }
    }

    private static Diary Play(int seed)
    {
        try
        {
            Diary diary = Journey.PlayHeadless(seed);
            Console.Error.WriteLine(
                $"Journey {seed}: {diary.Games} games, {diary.AffordableLosses.Count} of {diary.Losses.Count} losses affordable, waits before stages [{string.Join(' ', diary.WaitsForLife)}]"
            );
            return diary;
        }
        catch (Exception error)
        {
            Console.Error.WriteLine($"Journey {seed} failed: {error}");
            throw;
        }
    }
}
