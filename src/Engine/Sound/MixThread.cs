using System.Runtime.InteropServices;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// The thread on which the sound library mixes. If a Linux sound server dies or hangs, this thread waits for it for
/// ever, and closing the device waits for this thread. A signal ends the wait.
/// </summary>
internal static partial class MixThread
{
    private const int Sigcont = 18;

    /// <summary>Milliseconds between two signals.</summary>
    private const int WakeInterval = 20;

    /// <summary>
    /// The threads that began while the device was opened. One of them is the library's; it doesn't say which.
    /// </summary>
    private static string[] candidates = [];

    public static void OpenDevice()
    {
        string[] others = ListThreads();
        Raylib.InitAudioDevice();
        candidates = [.. ListThreads().Except(others)];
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
        using Timer waking = new(static _ => Wake(), state: null, WakeInterval, WakeInterval);
        Raylib.CloseAudioDevice();
    }

    private static void Wake()
    {
        foreach (string thread in candidates)
        {
            _ = tgkill(Environment.ProcessId, int.Parse(Path.GetFileName(thread)), Sigcont);
        }
    }

    private static string[] ListThreads() =>
        OperatingSystem.IsLinux() ? Directory.GetDirectories("/proc/self/task") : [];

    [LibraryImport("libc")]
    private static partial int tgkill(int process, int thread, int signal);
}
