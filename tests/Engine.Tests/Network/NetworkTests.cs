using System.Net;
using System.Net.Sockets;
using System.Runtime.Versioning;
using System.Text;

namespace Corvella.Engine.Tests;

/// <summary>Calls over HTTP, and the addresses that may be called or opened.</summary>
public sealed class NetworkTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public NetworkTests()
    {
        host.Network = new HttpNetwork(host);
        listener.Start();
    }

    private string Address => $"http://{listener.LocalEndpoint}/path?a=b%20c";

    public void Dispose()
    {
        listener.Dispose();
        host.Dispose();
    }

    [Fact]
    public void A_request_is_sent_unchanged_and_its_reply_arrives_in_a_step()
    {
        HttpJob job = Send(
            HttpCall.Post(Address, "ping"u8.ToArray(), "text/plain") with
            {
                Headers = [new("X-Key", "1")],
            }
        );

        string heard = Answer("HTTP/1.1 418 Teapot\r\nContent-Length: 4\r\n\r\npong", after: "ping");
        Assert.False(job.IsDone);
        WaitFor(job);

        Assert.StartsWith("POST /path?a=b%20c HTTP/1.1\r\n", heard);
        Assert.Contains("\r\nContent-Type: text/plain\r\n", heard);
        Assert.Contains("\r\nX-Key: 1\r\n", heard);
        Assert.Equal((HttpJobState.Finished, "pong", "418 Teapot"), (job.State, job.Reply!.Text, job.Error));
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n123456789")]
    [InlineData("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n123456789")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n1234")]
    [InlineData("what?")]
    public void A_reply_that_is_too_long_or_broken_is_an_error(string reply)
    {
        HttpJob job = Send(new HttpCall(Address) { SizeLimit = 8 });

        Answer(reply, after: "\r\n\r\n");
        WaitFor(job);

        Assert.Equal((HttpJobState.Error, null), (job.State, job.Reply));
    }

    [Fact]
    public void A_reply_that_never_ends_is_cut_off()
    {
        HttpJob job = Send(new HttpCall(Address) { SizeLimit = 8 });

        using Socket caller = listener.AcceptSocket();
        caller.Send("HTTP/1.1 200 OK\r\n\r\n123456789"u8);
        WaitFor(job);

        Assert.Equal(HttpJobState.Error, job.State);
    }

    /// <summary>The request's body may hold the number of a card.</summary>
    [Fact]
    public void A_request_never_follows_a_redirect_to_another_server()
    {
        HttpJob job = Send(HttpCall.Post(Address, "ping"u8.ToArray(), "text/plain"));

        Answer("HTTP/1.1 307 There\r\nLocation: http://127.0.0.1:1/\r\nContent-Length: 0\r\n\r\n", after: "ping");
        WaitFor(job);

        Assert.Equal("307 There", job.Error);
    }

    [Fact]
    public void A_request_to_a_server_that_hangs_ends_at_its_time_limit()
    {
        HttpJob job = host.Network.Send(new HttpCall(Address) { TimeLimit = 2 });

        host.Run(1.9f);
        Assert.False(job.IsDone);
        host.Run(0.2f);

        Assert.Equal(HttpJobState.TimedOut, job.State);
    }

    [Theory]
    [InlineData("https://example.invalid/", true)]
    [InlineData("http://localhost:1/", true)]
    [InlineData("http://example.invalid/", false)]
    [InlineData("http://127.0.0.1.example.invalid/", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    public void Only_safe_addresses_are_called_or_opened(string address, bool isSafe)
    {
        FakeNetwork network = new();

        network.Send(new HttpCall(address));
        host.Shell.OpenPage(address);

        Assert.Equal((isSafe, isSafe), (network.Sent.Count == 1, host.Shell.Opened.Count == 1));
    }

    /// <summary>The browser's name comes from a file that players get from others.</summary>
    [Theory]
    [InlineData("true", true)]
    [InlineData("/bin/true", false)]
    [InlineData("../bin/true", false)]
    public void A_web_page_opens_only_in_a_browser_from_the_search_path(string program, bool starts)
    {
        using InstalledBrowser browser = new(host, static area => area);

        WebView? page = browser.Open("http://127.0.0.1:1/", new Rect(0, 0, 1, 1), program);

        Assert.Equal(starts, page is not null);
    }

    /// <summary>The desktop's opener ends by itself, whether or not a browser has opened the page.</summary>
    [Fact]
    [SupportedOSPlatform("linux")]
    public void Opening_a_web_page_fails_only_if_no_browser_opens_it()
    {
        using TempFolder programs = new();
        // The stand-in for the opener ends with the number at the end of the address.
        string opener = programs.Write("xdg-open", "#!/bin/sh\nexit ${1##*/}");
        File.SetUnixFileMode(opener, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        string path = Environment.GetEnvironmentVariable("PATH")!;
        Environment.SetEnvironmentVariable("PATH", $"{programs.Path}:{path}");
        WindowShell shell = new(host);
        List<int> failed = [];

        Array.ForEach([0, 3], code => shell.OpenPage($"http://localhost/{code}", () => failed.Add(code)));
        Environment.SetEnvironmentVariable("PATH", path);

        Assert.True(SpinWait.SpinUntil(HasFailed, 30_000));
        Assert.Equal([3], failed);

        bool HasFailed()
        {
            host.Step();
            return failed.Count > 0;
        }
    }

    [Fact]
    public void A_mail_keeps_its_special_characters()
    {
        host.Shell.OpenMail("help@example.invalid", "A & B", "#1\n");

        Assert.Equal(["mailto:help@example.invalid?subject=A%20%26%20B&body=%231%0A"], host.Shell.Opened);
    }

    private HttpJob Send(HttpCall call) => host.Network.Send(call with { TimeLimit = 1000 });

    /// <summary>Accepts a request, reads it up to the given text, and sends the reply. Returns what was read.</summary>
    private string Answer(string reply, string after)
    {
        using Socket caller = listener.AcceptSocket();
        string heard = "";
        byte[] piece = new byte[1024];
        while (!heard.EndsWith(after, StringComparison.Ordinal) && caller.Receive(piece) is var count and > 0)
        {
            heard += Encoding.ASCII.GetString(piece, 0, count);
        }

        caller.Send(Encoding.ASCII.GetBytes(reply));
        return heard;
    }

    private void WaitFor(HttpJob job)
    {
        while (!job.IsDone)
        {
            Thread.Sleep(1);
            host.Step();
        }
    }
}
