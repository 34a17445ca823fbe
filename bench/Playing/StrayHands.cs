using Corvella.Game.Tests.Screens;

namespace Corvella.Bench;

/// <summary>
/// Measures how often blind presses spend something, and how many presses it takes to spend on purpose.
/// </summary>
internal static class StrayHands
{
    private const int CalmArrivals = 4;

    private static readonly float[] Readings = [0.6f, 1, 1.2f, 1.5f];
    private static readonly float[] Pauses = [0.3f, 0.8f, 1.2f];

    public static void Print(int arrivals, int cores)
    {
        Console.WriteLine($"Spent by a hand that plays on blindly, in {arrivals} arrivals:");
        foreach (string button in StrayHand.Spending)
        {
            Console.WriteLine($"{button, -10}{Run(arrivals, hand => hand.Strays(button) ? 1 : 0).Sum(), 4}");
        }

        Console.WriteLine("\nPresses, and seconds, that it takes somebody who reads first and then presses steadily:");
        Console.WriteLine(
            $"{"reads for", -10}{string.Concat(Readings.Select(static reading => $"{reading:0.0} s".PadRight(10 * Pauses.Length)))}"
        );
        Console.WriteLine(
            $"{"then every", -10}{string.Concat(Readings.SelectMany(static _ => Pauses).Select(static pause => $"{pause, 7:0.0} s "))}"
        );
        foreach (string button in StrayHand.Spending)
        {
            Console.Write($"{button, -10}");
            foreach (float reading in Readings)
            {
                foreach (float pause in Pauses)
                {
                    (int presses, double seconds) = Run(CalmArrivals, hand => hand.Insist(button, reading, pause))
                        .Max();
                    Console.Write($"{presses, 4}{seconds, 5:0.0} ");
                }
            }

            Console.WriteLine();
        }

        T[] Run<T>(int count, Func<StrayHand, T> measure)
        {
            T[] results = new T[count];
            Parallel.For(
                0,
                count,
                new ParallelOptions { MaxDegreeOfParallelism = cores },
                seed =>
                {
                    using StrayHand hand = new(seed);
                    results[seed] = measure(hand);
                }
            );
            return results;
        }
    }
}
