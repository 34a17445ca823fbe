using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Corvella.Server.Tests;

/// <summary>Runs the server in another process, which can be killed and started again at the same address.</summary>
public sealed class ServerProcess : IDisposable
{
    public static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Corvella.Server.dll");

    private readonly TempFolder folder = new();

    private readonly string[] command;

    /// <param name="command">
    /// The command that starts the server. If it is empty, the server in the tests' folder is started.
    /// </param>
    public ServerProcess(params string[] command)
    {
        this.command = command is [] ? ["dotnet", Program] : command;
        Process = Launch("http://127.0.0.1:0");
    }

    public Process Process { get; private set; }

    /// <summary>The lines that the server prints after its start.</summary>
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

        // The script `serve` sets this too.
        start.Environment["CORVELLA_DEFAULT_paymentSandbox"] = "loopback";

        // If the command builds the server, no process of the build may keep running after the test.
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
