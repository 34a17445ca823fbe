using Corvella.Server.Tests;

namespace Corvella.Bench;

/// <summary>What so many callers without a key, each with a long form, do to the server's memory at each address.</summary>
public static class StrangersRun
{
    public static async Task Print(int callers)
    {
        using RunningServer known = new(null, "--paymentSandbox", "loopback");
        foreach ((string Method, string Path) at in known.Offered)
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
    }
}
