using System.Runtime.InteropServices;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// Opens and closes the sound device. If a Linux sound server crashes or hangs, the library's mixing thread waits for
/// the server for ever, and closing the device waits for this thread. So signals wake the thread during the closing.
/// </summary>
internal static partial class MixThread
{
    private const int Sigcont = 18;

    /// <summary>Milliseconds between two signals.</summary>
    private const int SignalInterval = 20;

    /// <summary>The threads that began while the device was opened. One of them is the mixing thread.</summary>
    private static string[] candidates = [];

    public static void OpenDevice()
    {
        string[] earlierThreads = ListThreads();
        Raylib.InitAudioDevice();
        candidates = [.. ListThreads().Except(earlierThreads)];
    }

    public static void CloseDevice()
    {
        if (!OperatingSystem.IsLinux())
        {
            Raylib.CloseAudioDevice();
            return;
        }

        // A signal only wakes a thread if the signal has a handler.
        using PosixSignalRegistration handler = PosixSignalRegistration.Create(PosixSignal.SIGCONT, static _ => { });
        using Timer timer = new(static _ => SignalCandidates(), state: null, SignalInterval, SignalInterval);
        Raylib.CloseAudioDevice();
    }

    private static void SignalCandidates()
    {
        foreach (string thread in candidates)
        {
            int threadId = int.Parse(Path.GetFileName(thread));
            _ = tgkill(Environment.ProcessId, threadId, Sigcont);
        }
    }

    /// <summary>Returns a folder for each thread of this process.</summary>
    private static string[] ListThreads() =>
        OperatingSystem.IsLinux() ? Directory.GetDirectories("/proc/self/task") : [];

    [LibraryImport("libc")]
    private static partial int tgkill(int process, int thread, int signal);
}
