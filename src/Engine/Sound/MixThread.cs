using System.Runtime.InteropServices;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// The thread on which the sound library mixes. When a Linux sound server dies or takes no sound, this thread waits for it
/// for ever, and so would whoever closes the device. A signal ends such a wait.
/// </summary>
internal static partial class MixThread
{
    private const int Sigcont = 18;
    private const int Patience = 20;

    /// <summary>The threads that began while the device was opened: the library doesn't say which of them is its own.</summary>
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

        // Only a signal that somebody handles wakes a thread.
        using PosixSignalRegistration handler = PosixSignalRegistration.Create(PosixSignal.SIGCONT, static _ => { });
        using Timer waking = new(static _ => Wake(), state: null, Patience, Patience);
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
