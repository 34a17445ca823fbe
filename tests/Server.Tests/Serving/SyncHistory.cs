using Corvella.Engine;

namespace Corvella.Server.Tests;

/// <summary>
/// A random life of one player on three devices, over a network that loses, delays and garbles, with restarts on both
/// sides. No device may ever hold half a snapshot, and in the end all must hold the furthest progress.
/// </summary>
public sealed class SyncHistory : IDisposable
{
    private const int Length = 60;

    private readonly int seed;
    private readonly Random random;
    private readonly RunningServer server;
    private readonly Device[] devices;
    private readonly string account = ServerSettings.NewSecret();
    private readonly List<HttpCall> stragglers = [];

    /// <summary>When only one device is played on, nothing at all may be lost: not even a coin comes back.</summary>
    private readonly int playedDevices;
    private Progress last;
    private int furthest;
    private int faults;

    private SyncHistory(RunningServer server, int seed)
    {
        (this.server, this.seed) = (server, seed);
        random = new Random(seed);
        playedDevices = seed % 3 == 0 ? 1 : 3;
        devices = [new(server), new(server), new(server)];
    }

    /// <summary>Returns how many faults of the network were lived through.</summary>
    public static int Run(IEnumerable<int> seeds)
    {
        using RunningServer server = new();
        int faults = 0;
        foreach (int seed in seeds)
        {
            using SyncHistory history = new(server, seed);
            history.Live();
            history.Settle();
            faults += history.faults;
        }

        return faults;
    }

    public void Dispose() => Array.ForEach(devices, static device => device.Dispose());

    private void Live()
    {
        Play(devices[0], stages: 1);
        foreach (Device device in devices)
        {
            device.Answer = AnswerBadly;
            device.Delay = _ => random.Next(6) == 0 ? random.Next(20) : 0;
            device.SignIn(account);
        }

        for (int i = 0; i < Length; i++)
        {
            Device device = devices[random.Next(devices.Length)];
            Happen(device);
            Demand(device.Progress.IsWhole, "a device holds half a snapshot");
        }
    }

    private void Happen(Device device)
    {
        switch (random.Next(200))
        {
            case < 50:
                Play(devices[random.Next(playedDevices)], stages: random.Next(2));
                break;
            case < 90:
                device.Sync();
                device.Run(random.Next(8) * GameClock.StepTime);
                break;
            case < 170:
                device.Run(random.GetItems<float>([0.02f, 1, 1, 31, 125], 1)[0]);
                break;
            case < 185:
                device.Restart();
                break;
            case < 199:
                DeliverStraggler();
                break;
            default:
                server.Restart();
                break;
        }
    }

    private void Play(Device device, int stages)
    {
        device.Play(last.Mark + 1, stages, coins: Math.Max(random.Next(-20, 15), -device.Progress.Coins));
        last = device.Progress;
        furthest = Math.Max(furthest, last.Stages);
    }

    private HttpReply? AnswerBadly(HttpCall call)
    {
        int luck = random.Next(call.Body is null ? 30 : 10);
        faults += luck < 4 ? 1 : 0;
        if (luck == 1)
        {
            stragglers.Add(call);
        }

        HttpReply? reply = luck < 2 ? null : server.Answer(call);
        return luck switch
        {
            2 => null,
            3 => Garble(reply!),
            _ => reply,
        };
    }

    private HttpReply Garble(HttpReply reply)
    {
        byte[] noise = new byte[random.Next(200)];
        random.NextBytes(noise);
        return random.Next(5) switch
        {
            0 => new HttpReply(noise),
            1 => new HttpReply(""),
            2 => new HttpReply(reply.Body[..random.Next(reply.Body.Length)]),
            3 => new HttpReply("<html>Log in to use this network</html>"),
            _ => reply with { StatusCode = 502 },
        };
    }

    /// <summary>A request arrives long after its sender has given it up.</summary>
    private void DeliverStraggler()
    {
        if (stragglers.Count > 0)
        {
            int which = random.Next(stragglers.Count);
            server.Answer(stragglers[which]);
            stragglers.RemoveAt(which);
        }
    }

    private void Settle()
    {
        foreach (Device device in devices)
        {
            (device.Answer, device.Delay) = (server.Answer, static _ => 0);
            device.Restart();
        }

        foreach (Device device in devices.Concat(devices))
        {
            device.SyncAndWait();
        }

        Progress[] ends = [.. devices.Select(static device => device.Progress)];
        Demand(ends.All(end => end == ends[0] && end.IsWhole), $"they end as {string.Join(", ", ends)}");
        Demand(ends[0].Stages == furthest, $"{furthest} stages were passed, {ends[0].Stages} are left");
        Demand(playedDevices > 1 || ends[0] == last, $"{last} was played, {ends[0]} is left");
    }

    private void Demand(bool isSo, string otherwise)
    {
        if (!isSo)
        {
            throw new InvalidOperationException($"History {seed}: {otherwise}.");
        }
    }
}
