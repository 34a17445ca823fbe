namespace Corvella.Engine;

/// <summary>Puts a call on the wire and reads the reply, which may be no longer than the call allows.</summary>
public static class HttpExchange
{
    private static readonly HttpClient Near = NewClient(useProxy: false);
    private static readonly HttpClient Far = NewClient(useProxy: true);

    /// <summary>Waits for the reply: for tests and tools, never for a step.</summary>
    public static HttpReply Wait(HttpCall call) => Task.Run(() => Run(new HttpJob(call))).GetAwaiter().GetResult();

    internal static async Task<HttpReply> Run(HttpJob job)
    {
        using HttpRequestMessage request = RequestOf(job.Call);
        HttpClient client = request.RequestUri!.IsLoopback ? Near : Far;
        using HttpResponseMessage response = await client.SendAsync(
            request,
            HttpCompletionOption.ResponseHeadersRead,
            job.Unwanted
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

            // A server that refuses a long body hangs up while it is sent, and its reason would be lost: ask first.
            request.Headers.ExpectContinue = call.Body.Length > 256 << 10;
        }

        return request;
    }

    private static async Task<byte[]> ReadBody(HttpContent content, HttpJob job)
    {
        long? promised = content.Headers.ContentLength;
        using Stream source = await content.ReadAsStreamAsync(job.Unwanted);
        using MemoryStream body = new();
        byte[] piece = new byte[16 << 10];
        while (await source.ReadAsync(piece, job.Unwanted) is var count and > 0)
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

    /// <summary>Follows no redirection: that could lead a body with secrets anywhere.</summary>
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
