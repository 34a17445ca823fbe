using ProtoModels;

namespace Corvella.Server.Tests;

/// <summary>Kills the server while players upload, and checks that it keeps every confirmed upload.</summary>
public static class KilledServers
{
    private const int Players = 16;

    /// <summary>Returns how many uploads were confirmed.</summary>
    public static async Task<int> Run(int kills)
    {
        using ServerProcess server = new();
        int[] answered = [.. Enumerable.Repeat(-1, Players)];
        for (int kill = 0; kill <= kills; kill++)
        {
            using Caller caller = new(server.ServicesFile);
            string[] pids = await Task.WhenAll(
                Enumerable.Range(0, Players).Select(player => caller.Id($"install-{player}"))
            );
            answered = await Task.WhenAll(pids.Select((pid, player) => Check(caller, pid, answered[player])));
            if (kill < kills)
            {
                TaskCompletionSource isBusy = new(TaskCreationOptions.RunContinuationsAsynchronously);
                Task<int[]> load = Task.WhenAll(
                    pids.Select((pid, player) => UploadUntilKilled(caller, pid, answered[player], isBusy))
                );
                await Task.WhenAny(isBusy.Task, load);
                await Task.Delay(Random.Shared.Next(200));
                server.Kill();
                answered = await load;
                server.StartAgain();
            }
        }

        return answered.Sum(static lastVersion => lastVersion + 1);
    }

    /// <summary>
    /// Returns the stored version. It may be one later than the last confirmed version: that upload was stored before
    /// the kill.
    /// </summary>
    private static async Task<int> Check(Caller caller, string pid, int answered)
    {
        CloudSyncData held = await caller.Fetch(pid);
        bool isWhole =
            held.snapshotId < 0 || (held.files.Count == 5 && held.snapshotGUID == $"upload-{held.snapshotId}");
        return isWhole && held.snapshotId - answered is 0 or 1
            ? held.snapshotId
            : throw new InvalidOperationException($"Version {answered} was answered, {held.snapshotId} is held.");
    }

    private static async Task<int> UploadUntilKilled(
        Caller caller,
        string pid,
        int answered,
        TaskCompletionSource isBusy
    )
    {
        try
        {
            while (true)
            {
                answered = (await caller.Upload(pid, answered + 1, $"upload-{answered + 1}")).snapshotId;
                isBusy.TrySetResult();
            }
        }
        catch (Exception error)
            when (error is HttpRequestException { StatusCode: null } or System.Net.Sockets.SocketException)
        {
            return answered;
        }
    }
}
