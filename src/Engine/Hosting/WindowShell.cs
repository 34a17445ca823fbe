using System.ComponentModel;
using System.Diagnostics;
using static SDL.SDL3;

namespace Corvella.Engine;

/// <summary>The real desktop.</summary>
internal sealed class WindowShell(Log log) : Shell
{
    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    protected override bool Open(string address)
    {
        try
        {
            using Process? opener = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            log.Warning($"No program here opens {WebAddress.WithoutQuery(address)}");
            return false;
        }
    }
}
