using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Corvella.Server;

/// <summary>
/// Lets callers in only as fast as others are hung up on. Whoever is one too many is turned away, but holds an open file until
/// then, and in a rush there would be none left. The rest wait in the system's queue.
/// </summary>
/// <param name="sockets">What listens.</param>
/// <param name="most">Callers at once, with those who are about to be turned away.</param>
public sealed class PacedListeners(IConnectionListenerFactory sockets, int most) : IConnectionListenerFactory
{
    private readonly SemaphoreSlim places = new(most);

    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken) =>
        new Listener(await sockets.BindAsync(endpoint, cancellationToken), places);

    private sealed class Listener(IConnectionListener sockets, SemaphoreSlim places) : IConnectionListener
    {
        private readonly CancellationTokenSource end = new();

        public EndPoint EndPoint => sockets.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken)
        {
            try
            {
                await places.WaitAsync(end.Token);
            }
            catch (OperationCanceledException)
            {
                return null;
            }

            ConnectionContext? caller = await sockets.AcceptAsync(cancellationToken);
            if (caller is null)
            {
                places.Release();
            }
            else
            {
                caller.ConnectionClosed.Register(() => places.Release());
            }

            return caller;
        }

        public async ValueTask UnbindAsync(CancellationToken cancellationToken)
        {
            await end.CancelAsync();
            await sockets.UnbindAsync(cancellationToken);
        }

        public ValueTask DisposeAsync() => sockets.DisposeAsync();
    }
}
