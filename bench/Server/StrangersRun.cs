using System.Diagnostics;
using Corvella.Server.Tests;

namespace Corvella.Bench;

/// <summary>
/// Measures the server's memory, and how long a player waits, while many callers without a key send requests.
/// </summary>
public static class StrangersRun
{
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(30);

    public static async Task Print(int callers)
    {
        using RunningServer known = new(null, "--paymentSandbox", "loopback");
        (string Method, string Path)[] all = [.. known.Offered];
        Console.WriteLine("Each sends a long form:");
        foreach ((string Method, string Path) at in all)
        {
            using ServerProcess server = new();
            long before = server.Process.WorkingSet64;
            string address = server.Setting("urlBase");
            await Task.WhenAll(
                Enumerable.Range(0, callers).Select(_ => Stranger.Send(address, at, sent: Stranger.Length))
            );
            server.Process.Refresh();
            Console.WriteLine(
                $"{at.Method, -5}{at.Path, -36}{before >> 20, 4} MB"
                    + (server.Process.HasExited ? ", then it ended" : $" to {server.Process.PeakWorkingSet64 >> 20} MB")
            );
        }

        await PrintUnread(callers, all);
    }

    private static async Task PrintUnread(int callers, (string Method, string Path)[] all)
    {
        using ServerProcess server = new();
        using Caller player = new(server.ServicesFile);
        string pid = await player.Id("desk");
        string address = server.Setting("urlBase");
        long before = server.Process.WorkingSet64;
        Task strangers = Task.WhenAll(
            Enumerable.Range(0, callers).Select(i => Stranger.AskOnAndOn(address, all[i % all.Length], Length))
        );
        Task<TimeSpan> wait = Play(player, pid);
        await strangers;
        server.Process.Refresh();
        Console.WriteLine(
            $"All send small requests without end and read no answer: {before >> 20} MB"
                + (
                    server.Process.HasExited
                        ? ", then it ended"
                        : $" to {server.Process.PeakWorkingSet64 >> 20} MB; a player's upload takes {(await wait).TotalSeconds:F1} s"
                )
        );
    }

    /// <summary>Uploads a player's save while the others call, and returns how long that takes.</summary>
    private static async Task<TimeSpan> Play(Caller player, string pid)
    {
        await Task.Delay(Length / 2);
        long start = Stopwatch.GetTimestamp();
        await player.Upload(pid, 0, "first");
        return Stopwatch.GetElapsedTime(start);
    }
}
