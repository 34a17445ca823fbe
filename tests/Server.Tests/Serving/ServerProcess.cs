using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Corvella.Server.Tests;

/// <summary>The server as a process of its own, which can be killed and started again at the same address.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("corvella-server").FullName;

    public ServerProcess() => Process = Launch("http://127.0.0.1:0");

    public Process Process { get; private set; }

    public string ServicesFile => Path.Combine(folder, "services.json");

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
        Directory.Delete(folder, recursive: true);
    }

    private Process Launch(string address)
    {
        string[] words =
        [
            Path.Combine(AppContext.BaseDirectory, "Corvella.Server.dll"),
            "--data",
            folder,
            "--urls",
            address,
        ];
        Process process = Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
        if (process.StandardOutput.ReadLine()?.StartsWith("Serving", StringComparison.Ordinal) != true)
        {
            throw new InvalidOperationException("The server doesn't start.");
        }

        _ = process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);
        return process;
    }
}
