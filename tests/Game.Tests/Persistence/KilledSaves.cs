using System.Diagnostics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Game.Tests.Persistence;

/// <summary>Kills a process while it saves, and looks what the next start finds.</summary>
internal sealed class KilledSaves(int seed)
{
    public const string Command = "save-until-killed";

    private readonly Random random = new(seed);

    /// <summary>What the killed process does: one coin more with every save, told on the console when it is done.</summary>
    public static void SaveUntilKilled(string folder)
    {
        using WriteBehindFolder data = new(new DiskFolder(folder), new Log());
        using HeadlessHost host = new(data: data);
        Console.WriteLine("Started");
        // It ends by itself when nobody is left to kill it.
        for (Stopwatch time = Stopwatch.StartNew(); time.Elapsed.TotalSeconds < 30; )
        {
            VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, 1);
            data.Finish();
            Console.WriteLine(VxPlayerSettings.instance.Model.coins);
        }
    }

    /// <param name="kills">How many processes to start and kill, one after the other over the same files.</param>
    /// <param name="program">The assembly whose entry point knows the command.</param>
    public void Run(int kills, string program)
    {
        using TempFolder folder = new();
        int? found = null;
        for (int i = 0; i < kills; i++)
        {
            int? saved = Kill(program, folder.Path);
            using HeadlessHost host = new(data: new DiskFolder(folder.Path));
            int finished = saved ?? found ?? ConfigBase.instance.initialCoins;
            found = VxPlayerSettings.instance.Model.coins;
            if (found != finished && found != finished + 1)
            {
                throw new InvalidOperationException($"Kill {i}: {finished} coins were saved, {found} are there");
            }
        }
    }

    /// <summary>Returns what the last finished save held, or null when the process died before it had finished any.</summary>
    private int? Kill(string program, string folder)
    {
        ProcessStartInfo start = new("dotnet", [program, Command, folder]) { RedirectStandardOutput = true };
        using Process process = Process.Start(start)!;
        process.StandardOutput.ReadLine();
        Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 400));
        process.Kill();
        string[] lines = process.StandardOutput.ReadToEnd().Split('\n');
        // What follows the last line break was cut off by the kill.
        return lines.Length > 1 ? int.Parse(lines[^2]) : null;
    }
}
