namespace Corvella.Server.Tests;

/// <summary>Whoever has no key can't fill the server's memory.</summary>
public sealed class StrangerTests
{
    [Fact]
    public async Task No_address_waits_for_a_long_body()
    {
        using RunningServer server = new(null, "--paymentSandbox", "loopback");
        (string Method, string Path)[] all = [.. server.Offered];

        string?[] answers = await Task.WhenAll(all.Select(at => Stranger.Send(server.Address, at, sent: 2)));

        // Where it waits, it says after some seconds that the body comes too slowly.
        const string TooSlow = " 408 ";
        Assert.Contains(("POST", "/cs/update"), all);
        Assert.Empty(all.Where((_, place) => answers[place]?.Contains(TooSlow) != false));
    }

    [Fact]
    public async Task Requests_without_end_whose_answers_nobody_reads_fill_no_memory()
    {
        using ServerProcess server = new();
        long before = server.Process.WorkingSet64;
        string address = server.Setting("urlBase");

        await Task.WhenAll(
            Enumerable
                .Range(0, 300)
                .Select(_ => Stranger.AskOnAndOn(address, ("GET", "/client/nonce"), TimeSpan.FromSeconds(3)))
        );

        server.Process.Refresh();
        Assert.InRange((server.Process.PeakWorkingSet64 - before) >> 20, 0, 80);
    }
}
