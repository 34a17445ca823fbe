using System.Diagnostics;
using Corvella.Engine;

namespace Corvella.Bench;

/// <summary>Measures the frames from a press until its result is visible, at the speed of a display.</summary>
internal static class Arrival
{
    public static void Print(WindowHost host, string title, Action begin, Func<bool> isThere)
    {
        long start = Stopwatch.GetTimestamp();
        long last = start;
        List<double> frames = [];
        begin();
        do
        {
            host.Step();
            host.ShowFrame();
            frames.Add(Stopwatch.GetElapsedTime(last).TotalMilliseconds);

            // Gives time to the threads that load files.
            Thread.Sleep(Math.Max(0, 16 - (int)frames[^1]));
            last = Stopwatch.GetTimestamp();
        } while (!isThere());

        Console.WriteLine(
            $"{title}: {Stopwatch.GetElapsedTime(start).TotalSeconds:0.00} s, the longest frame {frames.Max():0} ms"
        );
        Console.WriteLine($"    {string.Join(' ', frames.Select(static time => $"{time:0}"))}");
    }
}
