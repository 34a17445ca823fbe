using System.Net.Sockets;
using System.Text;

namespace Corvella.Server.Tests;

/// <summary>Sends requests without a key to the server.</summary>
public static class Stranger
{
    public const int Length = 4_000_000;

    private static readonly byte[] Form = Encoding.ASCII.GetBytes("a=" + new string('a', Length - 2));

    /// <summary>
    /// Sends the beginning of a form of four million bytes. Returns the first line of the reply; null if the server
    /// hangs up without a reply.
    /// </summary>
    /// <param name="server">The server's address.</param>
    /// <param name="at">The method, and the path with its query.</param>
    /// <param name="sent">How many bytes of the form are sent.</param>
    public static async Task<string?> Send(string server, (string Method, string Path) at, int sent)
    {
        Uri address = new(server);
        using TcpClient line = new();
        try
        {
            await line.ConnectAsync(address.Host, address.Port);
            using StreamReader answer = new(line.GetStream());
            string head =
                $"{at.Method} {at.Path} HTTP/1.1\r\nHost: {address.Authority}\r\nContent-Length: {Length}\r\n"
                + "Content-Type: application/x-www-form-urlencoded\r\n\r\n";
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head));
            await line.GetStream().WriteAsync(Form.AsMemory(0, sent));
            return await answer.ReadLineAsync();
        }
        catch (Exception problem) when (problem is IOException or SocketException)
        {
            return null;
        }
    }

    /// <summary>Sends small requests without reading the replies, and reconnects when the server hangs up.</summary>
    public static async Task AskOnAndOn(string server, (string Method, string Path) at, TimeSpan length)
    {
        Uri address = new(server);
        string request = $"{at.Method} {at.Path} HTTP/1.1\r\nHost: {address.Authority}\r\nContent-Length: 0\r\n\r\n";
        byte[] requests = Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat(request, 100)));
        using CancellationTokenSource end = new(length);
        while (!end.IsCancellationRequested)
        {
            using TcpClient line = new() { ReceiveBufferSize = 4096 };
            try
            {
                await line.ConnectAsync(address.Host, address.Port, end.Token);
                while (true)
                {
                    await line.GetStream().WriteAsync(requests, end.Token);
                }
            }
            catch (Exception problem) when (problem is IOException or SocketException or OperationCanceledException)
            {
                // The server has hung up, or the time is over.
            }
        }
    }
}
