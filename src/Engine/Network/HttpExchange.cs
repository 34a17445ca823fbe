namespace Corvella.Engine;

/// <summary>Sends a request and reads the reply, up to the request's size limit.</summary>
public static class HttpExchange
{
    /// <summary>In bytes. A longer body is sent only after the server has agreed.</summary>
    private const int MaxLengthWithoutAsking = 256 * 1024;

    private static readonly HttpClient LocalClient = NewClient(useProxy: false);
    private static readonly HttpClient RemoteClient = NewClient(useProxy: true);

    /// <summary>Sends a request and waits for the reply. Only for tests and tools: the game must not wait.</summary>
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
        byte[] body = await ReadBody(response.Content, job);
        return new HttpReply(body, (int)response.StatusCode, response.ReasonPhrase ?? "")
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

            // Ask first: if a server refuses a body during the transfer, the game can't read why.
            request.Headers.ExpectContinue = call.Body.Length > MaxLengthWithoutAsking;
        }

        return request;
    }

    private static async Task<byte[]> ReadBody(HttpContent content, HttpJob job)
    {
        long? announcedLength = content.Headers.ContentLength;
        using Stream source = await content.ReadAsStreamAsync(job.Cancellation);
        using MemoryStream body = new();
        byte[] piece = new byte[16 * 1024];
        int count = await source.ReadAsync(piece, job.Cancellation);
        while (count > 0)
        {
            long lengthSoFar = body.Length + count;
            if (announcedLength > job.Call.SizeLimit || lengthSoFar > job.Call.SizeLimit)
            {
                throw job.TooLong();
            }

            body.Write(piece, 0, count);
            job.Progress = announcedLength > 0 ? (float)lengthSoFar / announcedLength.Value : 0;
            count = await source.ReadAsync(piece, job.Cancellation);
        }

        return body.ToArray();
    }

    /// <summary>Creates a client that follows no redirections: they could send a body with secrets anywhere.</summary>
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
