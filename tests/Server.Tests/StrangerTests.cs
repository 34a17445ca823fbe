namespace Corvella.Server.Tests;

/// <summary>Whoever has no key can't fill the server's memory, at no address.</summary>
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
}
