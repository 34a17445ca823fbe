using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Corvella.Window.Tests.Playing;

/// <summary>A virtual screen of a test's own, with a real pointer and keyboard.</summary>
public sealed class Desktop : IDisposable
{
    /// <summary>The server's number for pictures that are stored pixel by pixel.</summary>
    private const int WholePixels = 2;

    /// <summary>The server's number for the property with the desktop's settings.</summary>
    private const nint ResourceManager = 23;

    /// <summary>The server's number for properties that are Latin text.</summary>
    private const nint Latin = 31;

    private readonly int width;
    private readonly int height;
    private readonly Process server;
    private readonly nint display;
    private readonly nuint root;

    /// <param name="dotsPerInch">96 for a desktop at 100 %, 144 at 150 %.</param>
    public Desktop(int width = 1920, int height = 1100, int dotsPerInch = 96)
    {
        this.width = width;
        this.height = height;

        // The server chooses a free number itself, writes it out when it is ready, and ends with its last client.
        server = Process.Start(
            new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp -terminate")
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        server.BeginErrorReadLine();
        Name = ":" + server.StandardOutput.ReadLine();
        display = XServer.Open(Name);
        if (display == 0)
        {
            throw new PlayException("The virtual screen doesn't answer.");
        }

        root = XServer.Root(display);
        byte[] scale = Encoding.ASCII.GetBytes($"Xft.dpi:\t{dotsPerInch}\n");
        _ = XServer.ChangeProperty(display, root, ResourceManager, Latin, 8, 0, scale, scale.Length);
        Flush();
    }

    public string Name { get; }

    /// <summary>The name of the Mesa driver that draws the games on this screen; null for the fastest one.</summary>
    public string? Driver { get; init; }

    /// <summary>The address of the sound server for the games on this screen; null for the machine's own.</summary>
    public string? SoundServer { get; init; }

    /// <summary>Finds the window with the given title; null before it is open.</summary>
    public nuint? FindWindow(string title)
    {
        // Halts all other programs: they open short-lived windows as they start, and asking for the title of a closed
        // window would end this process.
        _ = XServer.Grab(display);
        _ = XServer.QueryTree(display, root, out _, out _, out nint children, out uint count);
        nuint? found = null;
        for (int i = 0; i < count && found is null; i++)
        {
            nuint window = (nuint)Marshal.ReadIntPtr(children, i * nint.Size);
            found = TitleOf(window) == title ? window : null;
        }

        if (children != 0)
        {
            _ = XServer.Free(children);
        }

        _ = XServer.Ungrab(display);
        Flush();
        return found;
    }

    public void MovePointer(nuint window, int x, int y)
    {
        _ = XServer.Translate(display, window, root, x, y, out int screenX, out int screenY, out _);
        _ = XServer.MovePointer(display, -1, screenX, screenY, 0);
        Flush();
    }

    public void PressButton(bool isDown)
    {
        _ = XServer.PressButton(display, 1, isDown ? 1 : 0, 0);
        Flush();
    }

    /// <summary>Turns the mouse wheel by a notch. In the server's count, 4 is up, 5 down, 6 left and 7 right.</summary>
    public void TurnWheel(uint way)
    {
        _ = XServer.PressButton(display, way, 1, 0);
        _ = XServer.PressButton(display, way, 0, 0);
        Flush();
    }

    /// <summary>Presses and releases a key, given by its X symbol, in the window that has the focus.</summary>
    public void TapKey(nuint symbol)
    {
        byte key = XServer.KeyCode(display, symbol);
        _ = XServer.PressKey(display, key, 1, 0);
        Flush();
        Thread.Sleep(30);
        _ = XServer.PressKey(display, key, 0, 0);
        Flush();

        // If the key is pressed again within 2 ms, SDL calls it a held key that repeats itself, and games ignore Escape.
        Thread.Sleep(5);
    }

    /// <summary>
    /// Types Latin letters, digits and signs as on an American keyboard, with Tab, Enter and Backspace.
    /// </summary>
    public void Type(string text)
    {
        foreach (char letter in text)
        {
            HoldShift(char.IsUpper(letter) || letter == '@');
            TapKey(
                letter == '\n' ? 0xFF0Du
                : char.IsControl(letter) ? 0xFF00u + letter
                : letter
            );
            HoldShift(false);
        }
    }

    public void HoldShift(bool isDown)
    {
        _ = XServer.PressKey(display, XServer.KeyCode(display, 0xFFE1), isDown ? 1 : 0, 0);
        Flush();
    }

    public void Focus(nuint window)
    {
        _ = XServer.SetFocus(display, window, 0, 0);
        Flush();
    }

    /// <summary>The upper left corner of what a window shows, on the screen.</summary>
    public (int X, int Y) PlaceOf(nuint window)
    {
        _ = XServer.Translate(display, window, root, 0, 0, out int x, out int y, out _);
        return (x, y);
    }

    public void Place(nuint window, int x, int y, int width, int height)
    {
        _ = XServer.MoveAndResize(display, window, x, y, (uint)width, (uint)height);
        Flush();
    }

    /// <summary>Minimises or restores a window, and writes its state on it, as a window manager does.</summary>
    public void SetShown(nuint window, bool isShown)
    {
        const int Normal = 1;
        const int Iconic = 3;
        nint state = XServer.Atom(display, "WM_STATE", 0);
        byte[] noted = [.. BitConverter.GetBytes((long)(isShown ? Normal : Iconic)), .. new byte[sizeof(long)]];
        _ = XServer.ChangeProperty(display, window, state, state, 32, 0, noted, 2);
        _ = isShown ? XServer.Show(display, window) : XServer.Hide(display, window);
        Flush();
    }

    /// <summary>Puts a gray window over the whole screen; take it off with <see cref="Uncover"/>.</summary>
    public nuint Cover()
    {
        nuint cover = XServer.Create(display, root, 0, 0, (uint)width, (uint)height, 0, 0, 0x808080);
        SetShown(cover, true);
        return cover;
    }

    public void Uncover(nuint cover)
    {
        _ = XServer.Destroy(display, cover);
        Flush();
    }

    /// <summary>Asks a window to close, as the window manager does when the player clicks the cross.</summary>
    public void AskToClose(nuint window)
    {
        XServer.WindowMessage message = new()
        {
            Type = XServer.WindowMessage.ClientMessage,
            Window = window,
            Kind = XServer.Atom(display, "WM_PROTOCOLS", 0),
            BitsPerItem = 32,
            Item = XServer.Atom(display, "WM_DELETE_WINDOW", 0),
        };
        _ = XServer.Send(display, window, 0, 0, ref message);
        Flush();
    }

    /// <summary>Cuts the connection between the server and the program that has opened the window.</summary>
    public void CutOff(nuint window)
    {
        _ = XServer.KillClient(display, window);
        Flush();
    }

    /// <summary>Takes a picture of the screen where the window lies.</summary>
    public SKBitmap TakePicture(nuint window, int width, int height)
    {
        (int x, int y) = PlaceOf(window);
        nint image = XServer.GetImage(display, root, x, y, (uint)width, (uint)height, nuint.MaxValue, WholePixels);
        SKBitmap picture = new(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        nint pixels = Marshal.ReadIntPtr(image, 4 * sizeof(int));
        byte[] copy = new byte[width * height * 4];
        Marshal.Copy(pixels, copy, 0, copy.Length);
        Marshal.Copy(copy, 0, picture.GetPixels(), copy.Length);
        _ = XServer.DestroyImage(image);
        return picture;
    }

    public void Dispose()
    {
        _ = XServer.Close(display);
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }

    private string? TitleOf(nuint window)
    {
        if (XServer.FetchName(display, window, out nint name) == 0 || name == 0)
        {
            return null;
        }

        string? title = Marshal.PtrToStringUTF8(name);
        _ = XServer.Free(name);
        return title;
    }

    private void Flush() => _ = XServer.Sync(display, 0);
}
