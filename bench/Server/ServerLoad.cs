using System.Diagnostics;
using Corvella.Server.Tests;

namespace Corvella.Bench;

/// <summary>
/// Measures how many syncs a second the server can do. A sync gets a nonce and uploads five files, which are then on
/// the disk.
/// </summary>
public static class ServerLoad
{
    private const int AtOnce = 32;

    public static async Task Print(int players)
    {
        using ServerProcess server = new();
        using Caller caller = new(server.ServicesFile);
        string[] pids = new string[players];
        int[] versions = new int[players];
        await Parallel.ForAsync(
            0,
            players,
            new ParallelOptions { MaxDegreeOfParallelism = AtOnce },
            async (player, _) => await caller.Upload(pids[player] = await caller.Id($"install-{player}"), 0, "first")
        );

        await Sync(seconds: 5);
        TimeSpan before = server.Process.TotalProcessorTime;
        const int Seconds = 10;
        double[] times = await Sync(Seconds);
        server.Process.Refresh();
        Console.WriteLine(
            $"{players} players, {AtOnce} at once: {times.Length / Seconds} syncs a second, "
                + $"half under {times[times.Length / 2]:F1} ms, 99 % under {times[times.Length * 99 / 100]:F1} ms; the server: "
                + $"{(server.Process.TotalProcessorTime - before).TotalMilliseconds / times.Length:F2} ms of processor a sync, "
                + $"at most {server.Process.PeakWorkingSet64 >> 20} MB"
        );

        async Task<double[]> Sync(int seconds) =>
            [
                .. (await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(lane => SyncInLane(lane, seconds))))
                    .SelectMany(lane => lane)
                    .Order(),
            ];

        // Each lane has its own players, so no upload is refused.
        async Task<List<double>> SyncInLane(int lane, int seconds)
        {
            List<double> milliseconds = [];
            for (Stopwatch all = Stopwatch.StartNew(); all.Elapsed.TotalSeconds < seconds; )
            {
                int player = (Random.Shared.Next(players / AtOnce) * AtOnce) + lane;
                string guid = Guid.NewGuid().ToString();
                long start = Stopwatch.GetTimestamp();
                if ((await caller.Upload(pids[player], ++versions[player], guid)).snapshotGUID != guid)
                {
                    throw new InvalidOperationException("An upload was refused.");
                }

                milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }

            return milliseconds;
        }
    }
}
