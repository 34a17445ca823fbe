namespace Corvella.Engine;

/// <summary>Sends a request and reads the reply, up to the request's size limit.</summary>
public static class HttpExchange
{
    private static readonly HttpClient LocalClient = NewClient(useProxy: false);
    private static readonly HttpClient RemoteClient = NewClient(useProxy: true);

    /// <summary>
    /// Sends a request and waits for the reply. For tests and tools only, since a step of the game must not wait.
    /// </summary>
    public static HttpReply Wait(HttpCall call) => Task.Run(() => Run(new HttpJob(call))).GetAwaiter().GetResult();

    internal static async Task<HttpReply> Run(HttpJob job)
    {
        using HttpRequestMessage request = RequestOf(job.Call);
        HttpClient client = request.RequestUri!.IsLoopback ? LocalClient : RemoteClient;
        using HttpResponseMessage response = await client.SendAsync(
            request,
            HttpCompletionOption.ResponseHeadersRead,
            job.Cancellation
        );
        return new HttpReply(
            await ReadBody(response.Content, job),
            (int)response.StatusCode,
            response.ReasonPhrase ?? ""
        )
        {
            Date = response.Headers.Date,
        };
    }

    private static HttpRequestMessage RequestOf(HttpCall call)
    {
        HttpRequestMessage request = new(call.Body is null ? HttpMethod.Get : HttpMethod.Post, call.Address);
        foreach ((string name, string value) in call.Headers)
        {
            request.Headers.TryAddWithoutValidation(name, value);
        }

        if (call.Body is not null)
        {
            request.Content = new ByteArrayContent(call.Body);
            request.Content.Headers.TryAddWithoutValidation("Content-Type", call.ContentType);

            // Before a long body, the server is asked whether it accepts it. If it refused during the transfer, it
            // would hang up, and its reason would be lost.
            request.Headers.ExpectContinue = call.Body.Length > 256 << 10;
        }

        return request;
    }

    private static async Task<byte[]> ReadBody(HttpContent content, HttpJob job)
    {
        long? promised = content.Headers.ContentLength;
        using Stream source = await content.ReadAsStreamAsync(job.Cancellation);
        using MemoryStream body = new();
        byte[] piece = new byte[16 << 10];
        while (await source.ReadAsync(piece, job.Cancellation) is var count and > 0)
        {
            if (Math.Max(promised ?? 0, body.Length + count) > job.Call.SizeLimit)
            {
                throw job.TooLong();
            }

            body.Write(piece, 0, count);
            job.Progress = promised > 0 ? (float)body.Length / promised.Value : 0;
        }

        return body.ToArray();
    }

    /// <summary>
    /// Creates a client that follows no redirections, since they could send a body with secrets to any server.
    /// </summary>
    private static HttpClient NewClient(bool useProxy) =>
        new(
            new SocketsHttpHandler
            {
                AllowAutoRedirect = false,
                ConnectTimeout = TimeSpan.FromSeconds(10),
                PooledConnectionLifetime = TimeSpan.FromMinutes(5),
                UseCookies = false,
                UseProxy = useProxy,
            }
        )
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
}
