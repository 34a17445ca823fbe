using System.Collections.Concurrent;
using Corvella.Server.Tests;

namespace Corvella.Bench;

/// <summary>Runs random histories of whole games, and prints those in which a player loses progress.</summary>
public static class PlayedHistoryRuns
{
    public static void Print(IEnumerable<int> seeds, int cores)
    {
        int count = 0;
        ConcurrentBag<string> faults = [];
        Parallel.ForEach(
            seeds,
            new ParallelOptions { MaxDegreeOfParallelism = cores },
            seed =>
            {
                Interlocked.Increment(ref count);
                try
                {
                    PlayedHistory.Run(seed);
                }
                catch (InvalidOperationException problem)
                {
                    faults.Add(problem.Message);
                    Console.WriteLine($"{problem.Message}\n");
                }
            }
        );
        foreach (
            (string kind, int histories) in faults
                .SelectMany(static text => text.Split("\nHistory")[0].Split('\n').Select(KindOf).Distinct())
                .CountBy(static kind => kind)
                .OrderByDescending(static kind => kind.Value)
        )
        {
            Console.WriteLine($"{histories, 5} {kind}");
        }

        Console.WriteLine($"{faults.Count} of {count} histories end badly");
        Environment.ExitCode = faults.IsEmpty ? 0 : 1;

        static string KindOf(string fault) => fault.Split(':')[0];
    }
}
