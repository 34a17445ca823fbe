using Corvella.Engine;

namespace Corvella.Server.Tests;

public sealed class HostingTests
{
    [Fact]
    public void AnUnknownRequestIsRefusedInALine()
    {
        using RunningServer server = new();

        HttpReply reply = server.Answer(new HttpCall($"{server.Address}/comp/lead.php"));

        Assert.Equal((404, "There is no such request.\n"), (reply.StatusCode, reply.Text));
    }
}
