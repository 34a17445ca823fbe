using Corvella.Game.Tests.Screens;

namespace Corvella.Bench;

/// <summary>Who spends without meaning to, and who means to and is refused.</summary>
internal static class StrayHands
{
    public static void Print(int arrivals, int cores)
    {
        Console.WriteLine(
            $"of {arrivals} arrivals   spent by chance   ready after (s)   refused after 0.6 s   after 0.8 to 3 s   taken if impatient (s)"
        );
        foreach (string button in StrayHand.Spending)
        {
            int spent = Run(hand => hand.Strays(button) ? 1 : 0).Sum();
            double[] waits = Run(hand => hand.SecondsUntilReady(button));
            double refused = waits.Count(static wait => wait > 0.6) / (double)arrivals;
            double refusedLater = waits.Average(static wait => Math.Clamp((wait - 0.8) / (3 - 0.8), 0, 1));
            double[] impatient = Run(hand => hand.SecondsUntilTaken(button));
            Console.WriteLine(
                $"{button, -18}{spent, 15}{$"{waits.Min():0.0} to {waits.Max():0.0}", 18}{refused, 22:0 %}{refusedLater, 19:0 %}{$"{impatient.Average():0.0}, at most {impatient.Max():0.0}", 25}"
            );
        }

        T[] Run<T>(Func<StrayHand, T> measure)
        {
            T[] results = new T[arrivals];
            Parallel.For(
                0,
                arrivals,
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
