using System.Runtime.InteropServices;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// The thread on which the sound library mixes. When a Linux sound server dies, this thread waits for it for ever, and so
/// would whoever closes the device. A signal ends such a wait.
/// </summary>
internal static partial class MixThread
{
    private const int Sigcont = 18;
    private const int Patience = 20;

    private static nint id;

    /// <summary>Called on that thread.</summary>
    public static void Remember()
    {
        if (OperatingSystem.IsLinux())
        {
            id = pthread_self();
        }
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
        using Timer waking = new(static _ => _ = pthread_kill(id, Sigcont), state: null, Patience, Patience);
        Raylib.CloseAudioDevice();
    }

    [LibraryImport("libpthread.so.0")]
    private static partial nint pthread_self();

    [LibraryImport("libpthread.so.0")]
    private static partial int pthread_kill(nint thread, int signal);
}
