using System.Diagnostics;
using Corvella.Engine;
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
        using HeadlessHost host = new(data: new DiskFolder(folder));
        while (true)
        {
            VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, 1);
            Console.WriteLine(VxPlayerSettings.instance.Model.coins);
        }
    }

    /// <param name="program">The assembly whose entry point knows the command.</param>
    public void Run(int kills, string program)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            for (int i = 0; i < kills; i++)
            {
                int finished = Kill(program, folder.FullName);
                using HeadlessHost host = new(data: new DiskFolder(folder.FullName));
                int found = VxPlayerSettings.instance.Model.coins;
                if (found != finished && found != finished + 1)
                {
                    throw new InvalidOperationException($"Kill {i}: {finished} coins were saved, {found} are there");
                }
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Returns what the last finished save held.</summary>
    private int Kill(string program, string folder)
    {
        ProcessStartInfo start = new("dotnet", [program, Command, folder]) { RedirectStandardOutput = true };
        using Process process = Process.Start(start)!;
        string last = process.StandardOutput.ReadLine()!;
        Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 20));
        process.Kill();
        string rest = process.StandardOutput.ReadToEnd();
        string[] lines = (last + "\n" + rest).Split('\n');
        // What follows the last line break was cut off by the kill.
        return int.Parse(lines[^2].Length > 0 ? lines[^2] : last);
    }
}
