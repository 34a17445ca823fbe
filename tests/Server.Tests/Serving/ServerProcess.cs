using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Corvella.Server.Tests;

/// <summary>The server as a process of its own, which can be killed and started again at the same address.</summary>
public sealed class ServerProcess : IDisposable
{
    public static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Corvella.Server.dll");

    private readonly TempFolder folder = new();

    private readonly string[] command;

    /// <param name="command">What starts it as people do; without one, the build beside the tests runs.</param>
    public ServerProcess(params string[] command)
    {
        this.command = command is [] ? ["dotnet", Program] : command;
        Process = Launch("http://127.0.0.1:0");
    }

    public Process Process { get; private set; }

    /// <summary>What it says once it serves, line by line.</summary>
    public BlockingCollection<string> Log { get; } = [];

    public string ServicesFile => folder.PathOf("services.json");

    public string Setting(string name) => (string)JsonNode.Parse(File.ReadAllText(ServicesFile))![name]!;

    public void Kill()
    {
        Process.Kill();
        Process.WaitForExit();
    }

    public void StartAgain()
    {
        Process.Dispose();
        Process = Launch(Setting("urlBase"));
    }

    public void Dispose()
    {
        Kill();
        Process.Dispose();
        folder.Dispose();
    }

    private Process Launch(string address)
    {
        ProcessStartInfo start = new(command[0], [.. command[1..], "--data", folder.Path, "--urls", address])
        {
            RedirectStandardOutput = true,
        };

        // As the script has it.
        start.Environment["CORVELLA_paymentSandbox"] = "loopback";

        // The script builds, and no helper of that build shall outlive the test.
        start.Environment["MSBUILDDISABLENODEREUSE"] = "1";
        Process process = Process.Start(start)!;
        string said = "";
        while (!said.Contains("Serving at", StringComparison.Ordinal))
        {
            said +=
                process.StandardOutput.ReadLine()
                ?? throw new InvalidOperationException($"The server doesn't start. {said}");
        }

        new Thread(() => Listen(process.StandardOutput)) { IsBackground = true }.Start();
        return process;
    }

    private void Listen(StreamReader output)
    {
        while (output.ReadLine() is { } line)
        {
            Log.Add(line);
        }
    }
}
