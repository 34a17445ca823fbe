using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Corvella.Server.Tests;

/// <summary>A rush of callers, each of whom holds an open file of the server's.</summary>
public sealed class PacedListenersTests
{
    [Fact]
    public async Task Whoever_is_one_too_many_waits_until_another_has_gone_or_the_server_ends()
    {
        Rush rush = new();
        IConnectionListener listener = await new PacedListeners(rush, most: 2).BindAsync(rush.EndPoint, default);
        Assert.NotNull(await listener.AcceptAsync());
        Assert.NotNull(await listener.AcceptAsync());

        ValueTask<ConnectionContext?> third = listener.AcceptAsync();
        Assert.False(third.IsCompleted);
        await rush.Lines[0].CancelAsync();
        Assert.NotNull(await third);

        ValueTask<ConnectionContext?> last = listener.AcceptAsync();
        await listener.UnbindAsync();
        Assert.Null(await last);
        Assert.Equal(3, rush.Lines.Count);
    }

    /// <summary>There is always one more at the door.</summary>
    private sealed class Rush : IConnectionListenerFactory, IConnectionListener
    {
        /// <summary>Cancelled when the caller has gone.</summary>
        public List<CancellationTokenSource> Lines { get; } = [];

        public EndPoint EndPoint { get; } = new IPEndPoint(IPAddress.Loopback, 0);

        public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken) =>
            new(this);

        public ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken)
        {
            Lines.Add(new CancellationTokenSource());
            return new(new DefaultConnectionContext { ConnectionClosed = Lines[^1].Token });
        }

        public ValueTask UnbindAsync(CancellationToken cancellationToken) => default;

        public ValueTask DisposeAsync() => default;
    }
}
