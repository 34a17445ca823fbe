using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Rooms;
using Corvella.Screens;
using ProtoModels;
using VxMatch3;

namespace Corvella.Bench;

/// <summary>What a server that hangs or is gone adds to the steps of a signed-in player's game, on a real network and disk.</summary>
public static class DeadServerRun
{
    /// <summary>Long enough for the sync of the start and its repetition to fail.</summary>
    private const int Seconds = 200;

    public static void Print(string how)
    {
        // Connections are made, but nobody ever takes them.
        using TcpListener server = new(IPAddress.Loopback, 0);
        server.Start();
        string? address = how == "none" ? null : $"http://{server.LocalEndpoint}/";
        if (how != "hangs")
        {
            server.Stop();
        }

        DirectoryInfo folder = Directory.CreateTempSubdirectory("corvella-");
        Log log = new();
        using (WriteBehindFolder data = new(new DiskFolder(folder.FullName), log))
        {
            HeadlessHost host = Start(data, log, address);
            double[] times = [.. Enumerable.Range(0, Seconds * GameClock.StepsPerSecond).Select(_ => Step(host))];
            int failures = log.Recent.Count(static line => line.Text == "Request Failed");
            long end = Stopwatch.GetTimestamp();
            host.Dispose();
            TimeSpan ending = Stopwatch.GetElapsedTime(end);
            Console.WriteLine(
                $"{failures} requests failed; of {times.Length} steps {times.Count(static time => time > 8)} took over 8 ms; "
                    + $"the longest: {string.Join(", ", times.Index().OrderByDescending(static step => step.Item).Take(5).Select(Tell))}; "
                    + $"the end took {ending.TotalMilliseconds:F0} ms"
            );
        }

        folder.Delete(recursive: true);

        static string Tell((int Index, double Item) step) => $"{step.Item:F1} ms at step {step.Index}";
    }

    private static HeadlessHost Start(DataFolder data, Log log, string? address)
    {
        ProtoSerializer.WarmUp();
        HeadlessHost host = new(seed: 1, data, log);
        host.Network = new HttpNetwork(host);
        GameAssets.DefineIn(host.Assets);
        Services.instance = new Services
        {
            urlBase = address,
            publicKey = "public",
            privateKey = "private",
        };
        SyncSchemes.Install();
        VxPlayerSettings.instance.canCloudSync = true;
        VxServerRequestsBackend.instance!.cachedPlayerId = "known";
        MainScene.DefineIn(host.Scenes, codeIsWarm: Task.CompletedTask);
        host.Scenes.Load(MainScene.Name);
        while (NavigationManager.instance?.CurrentScreen?.Get<DecorateRoomScreen>() is not { IsLoading: false })
        {
            host.Step();
        }

        return host;
    }

    private static double Step(Host host)
    {
        // The network's threads get their turn, as they do between frames.
        Thread.Sleep(1);
        long start = Stopwatch.GetTimestamp();
        host.Step();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
