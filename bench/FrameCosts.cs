using System.Diagnostics;
using Corvella.Engine;

namespace Corvella.Bench;

/// <summary>Measures the frames of a running game, from the step to the last draw call.</summary>
public sealed class FrameCosts
{
    private readonly List<double> own = new(capacity: 1 << 14);
    private readonly List<double> whole = new(capacity: 1 << 14);
    private readonly TimeSpan processorBefore = Process.GetCurrentProcess().TotalProcessorTime;
    private readonly int collectionsBefore = GC.CollectionCount(0);
    private readonly TimeSpan pausesBefore = GC.GetTotalPauseDuration();
    private long bytes;
    private TimeSpan longestPause;
    private int mostDrawCalls;

    /// <summary>Makes a step, shows it, and measures both.</summary>
    public void Measure(WindowHost host)
    {
        TimeSpan paused = GC.GetTotalPauseDuration();
        long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        host.Step();
        TimeSpan step = Stopwatch.GetElapsedTime(start);
        host.ShowFrame();
        bytes += GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        whole.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        own.Add((step + host.LastFrame.Gathering).TotalMilliseconds);
        mostDrawCalls = Math.Max(mostDrawCalls, host.LastFrame.DrawCalls);
        TimeSpan pause = GC.GetTotalPauseDuration() - paused;
        longestPause = pause > longestPause ? pause : longestPause;
    }

    public void Print()
    {
        TimeSpan pauses = GC.GetTotalPauseDuration() - pausesBefore;
        Console.WriteLine($"frames                {whole.Count}, {1000 / whole.Average():0} a second");
        TimeSpan processor = Process.GetCurrentProcess().TotalProcessorTime - processorBefore;
        Console.WriteLine($"all threads           {processor.TotalMilliseconds / whole.Count:0.0} ms a frame");
        Console.WriteLine($"draw calls            {mostDrawCalls} at most");
        Console.WriteLine(
            $"step and draw list    {Part(own, 0.5)} ms median, {Part(own, 0.99)} ms at 99 %, {Part(own, 1)} ms at most"
        );
        Console.WriteLine(
            $"with rasteriser       {Part(whole, 0.5)} ms median, {Part(whole, 0.99)} ms at 99 %, {Part(whole, 1)} ms at most"
        );
        Console.WriteLine(
            $"garbage               {bytes / whole.Count} bytes a frame, {GC.CollectionCount(0) - collectionsBefore} collections, "
                + $"{pauses.TotalMilliseconds:0.0} ms in all, {longestPause.TotalMilliseconds:0.0} ms the longest"
        );
    }

    private static string Part(List<double> times, double part)
    {
        times.Sort();
        return times[(int)(part * (times.Count - 1))].ToString("0.00");
    }
}
