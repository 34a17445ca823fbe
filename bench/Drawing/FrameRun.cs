using System.Diagnostics;
using Corvella.Engine;

namespace Corvella.Bench;

/// <summary>Plays the busy board in a real window and prints what a frame costs, then the cost of a picture that stands still.</summary>
public static class FrameRun
{
    private const int Frames = 600;

    public static void Print()
    {
        using WindowHost host = new(new WindowSettings { Title = "Frames" }, new MemoryFolder(), new Log(), 1);
        SceneObject board = BusyBoard.Create(host.Assets);
        host.Scenes.Kept.Add(board);
        host.Run(2);

        List<double> own = [];
        List<double> whole = [];
        int collections = GC.CollectionCount(0);
        TimeSpan processor = Process.GetCurrentProcess().TotalProcessorTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Step();
            TimeSpan step = Stopwatch.GetElapsedTime(start);
            host.ShowFrame();
            whole.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            own.Add((step + host.LastFrame.Gathering).TotalMilliseconds);
        }

        processor = Process.GetCurrentProcess().TotalProcessorTime - processor;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Console.WriteLine($"draw calls            {host.LastFrame.DrawCalls}");
        Console.WriteLine($"step and draw list    {Part(own, 0.5)} ms median, {Part(own, 0.99)} ms at 99 %");
        Console.WriteLine($"with rasteriser       {Part(whole, 0.5)} ms median, {Part(whole, 0.99)} ms at 99 %");
        Console.WriteLine($"all threads           {processor.TotalMilliseconds / Frames:0.00} ms a frame");
        Console.WriteLine($"frames a second       {1000 / whole.Average():0}");
        Console.WriteLine(
            $"allocated             {bytes / Frames} bytes a frame, {GC.CollectionCount(0) - collections} collections"
        );

        host.Clock.TimeScale = 0;
        PrintIdle(host);
    }

    private static void PrintIdle(WindowHost host)
    {
        host.Run(1);
        int drawn = host.DrawnFrames;
        TimeSpan before = Process.GetCurrentProcess().TotalProcessorTime;
        host.Run(5);
        TimeSpan used = Process.GetCurrentProcess().TotalProcessorTime - before;
        Console.WriteLine(
            $"standing still        {used.TotalSeconds / 5:0.0 %} of a core, {host.DrawnFrames - drawn} frames drawn"
        );
    }

    private static string Part(List<double> times, double part)
    {
        times.Sort();
        return times[(int)(part * (times.Count - 1))].ToString("0.00");
    }
}
