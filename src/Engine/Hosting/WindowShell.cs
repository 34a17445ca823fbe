using System.ComponentModel;
using System.Diagnostics;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>The real desktop.</summary>
internal sealed class WindowShell(Log log) : Shell
{
    public override string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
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
