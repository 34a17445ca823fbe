using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;

namespace Corvella.Server.Tests;

/// <summary>Tests that callers without a key can't fill the server's memory or disk, or end the server.</summary>
public sealed class StrangerTests
{
    [Fact]
    public async Task No_address_of_the_server_waits_for_a_long_body_from_a_stranger()
    {
        using RunningServer server = new(null, "--paymentSandbox", "loopback");
        (string Method, string Path)[] all = [.. server.Offered];

        string?[] answers = await Task.WhenAll(all.Select(at => Stranger.Send(server.Address, at, sent: 2)));

        // A server that waits for the body sends this after some seconds.
        const string TooSlow = " 408 ";
        Assert.Contains(("POST", "/cs/update"), all);
        Assert.Empty(all.Where((_, place) => answers[place] is not { } answer || answer.Contains(TooSlow)));
    }

    [Fact]
    public async Task Endless_requests_whose_replies_are_never_read_do_not_fill_the_memory_of_the_server()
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

    /// <summary>Without the limit, the callers could use up the open files, which ends the server.</summary>
    [Fact]
    public async Task The_server_hangs_up_on_silent_callers_above_its_limit_while_players_go_on()
    {
        const int Most = 20;
        using RunningServer server = new(null, "--mostConnections", $"{Most}");
        await PlayBesideSilentCallers(server.ServicesFile, Most);
    }

    [Fact]
    public async Task Silent_callers_dont_end_a_server_that_may_open_few_files()
    {
        using ServerProcess server = new(
            "bash",
            "-c",
            "ulimit -n 260 && exec dotnet \"$0\" \"$@\"",
            ServerProcess.Program
        );
        await PlayBesideSilentCallers(server.ServicesFile, callers: 100);
    }

    [Fact]
    public async Task A_fault_that_strangers_cause_repeatedly_is_logged_once_and_hides_no_other_fault()
    {
        using ServerProcess server = new();
        using Caller player = new(server.ServicesFile);
        string pid = await player.Id("desk");
        string folder = Path.GetDirectoryName(server.ServicesFile)!;
        SqliteConnection connection = new($"Data Source={Path.Combine(folder, "corvella.db")};Pooling=False");
        connection.Open();
        using (Sql sql = new(connection))
        {
            sql.Run("DROP TABLE orders; DROP TABLE packed_snapshots");
        }

        for (int i = 0; i < 50; i++)
        {
            using HttpResponseMessage answer = await player.Send($"sandbox/pay?token={i}");
            Assert.Equal(500, (int)answer.StatusCode);
        }

        await Assert.ThrowsAsync<HttpRequestException>(() => player.Upload(pid, 0, "first"));

        Assert.Matches("no such table: orders.*OrderBook", NextLine());
        Assert.Matches("no such table: packed_snapshots.*SaveStore", NextLine());

        string NextLine() =>
            server.Log.TryTake(out string? line, TimeSpan.FromSeconds(30)) ? line : "nothing in half a minute";
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(1000, 50)]
    public void The_log_repeats_a_lasting_fault_every_minute_and_skips_most_of_countless_faults(
        int faults,
        int mostLines
    )
    {
        ShiftedClock clock = new();
        LogLines lines = new(clock);
        using StringWriter log = new();

        foreach (int seconds in (int[])[0, 30, 61, 62])
        {
            clock.Shift = TimeSpan.FromSeconds(seconds);
            for (int i = 0; i < faults; i++)
            {
                lines.Write(
                    new LogEntry<int>(LogLevel.Error, "", i, i, null, static (fault, _) => $"{fault}"),
                    null,
                    log
                );
            }
        }

        Assert.InRange(log.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries).Length, 2, mostLines);
    }

    /// <summary>
    /// Opens silent connections, and waits until the server closes one of them. A player who was connected before can
    /// still upload.
    /// </summary>
    private static async Task PlayBesideSilentCallers(string servicesFile, int callers)
    {
        using Caller player = new(servicesFile);
        await player.Nonce();
        Uri address = new(player.Server);
        List<TcpClient> lines = [];
        try
        {
            while (lines.Count < callers)
            {
                lines.Add(new TcpClient());
                await lines[^1].ConnectAsync(address.Host, address.Port);
            }

            using CancellationTokenSource patience = new(TimeSpan.FromSeconds(20));
            Task<int> hungUpOn = await Task.WhenAny(
                lines.Select(line => line.GetStream().ReadAsync(new byte[1], patience.Token).AsTask())
            );
            Assert.Equal(0, await hungUpOn);
            Assert.Equal("first", (await player.Upload(await player.Id("desk"), 0, "first")).snapshotGUID);
        }
        finally
        {
            lines.ForEach(static line => line.Dispose());
        }
    }
}
