using System.Buffers;
using System.Diagnostics;
using System.Numerics;
using System.Text;
using System.Text.Json;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella;

/// <summary>
/// Writes the window's texts and buttons to a file, for tests that play the game from outside. Each change adds a line:
/// the seconds since the process started, then an object in JSON.
/// </summary>
public sealed class ScreenReport
{
    private readonly WindowHost host;
    private readonly FileStream file;
    private readonly DateTime start = Process.GetCurrentProcess().StartTime;
    private readonly ArrayBufferWriter<byte> content = new();
    private byte[] lastContent = [];

    public ScreenReport(WindowHost host, string path)
    {
        this.host = host;
        file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        host.Shown += Write;
    }

    private void Write()
    {
        content.ResetWrittenCount();
        using (Utf8JsonWriter json = new(content))
        {
            WriteScreen(json);
        }

        if (content.WrittenSpan.SequenceEqual(lastContent))
        {
            return;
        }

        lastContent = content.WrittenSpan.ToArray();
        double seconds = (DateTime.Now - start).TotalSeconds;
        file.Write([
            .. Encoding.ASCII.GetBytes(FormattableString.Invariant($"{seconds:0.000} ")),
            .. lastContent,
            (byte)'\n',
        ]);
    }

    private void WriteScreen(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        json.WriteString("scene", host.Scenes.Main?.Name);
        json.WriteString("screenName", NavigationManager.instance?.CurrentScreen?.Name);

        // The size is the position of the window's lower right corner.
        json.WritePropertyName("size");
        WritePosition(json, fromLowerLeft: new Vector3(host.ScreenSize.X, 0, 0));

        json.WriteStartArray("texts");
        foreach (Label label in host.Scenes.FindAll<Label>())
        {
            if (label is { IsRunning: true, Text.Length: > 0 })
            {
                json.WriteStringValue(label.Text);
            }
        }

        json.WriteEndArray();

        json.WriteStartArray("buttons");
        foreach (Button button in host.Scenes.FindAll<Button>())
        {
            WriteButton(json, button);
        }

        json.WriteEndArray();

        if (host.Scenes.FindAll<Match3Game>().Find(IsInPlay) is { } game)
        {
            BoardReport.Write(json, game);
        }

        RoomReport.Write(json);
        WorkshopReport.Now?.Write(json);
        json.WriteEndObject();
    }

    private static bool IsInPlay(Match3Game game) => game is { gameStarted: true, board.isUpdateSuspended: false };

    /// <summary>Writes the button if a tap would reach it.</summary>
    private void WriteButton(Utf8JsonWriter json, Button button)
    {
        UiBox? box = button.Object.Get<UiBox>();
        bool canBePressed = button.IsInteractable && !EntranceAnimation.IsComing(button.Object);
        if (box is null || !canBePressed || Camera.Main is not { } camera)
        {
            return;
        }

        Vector3 middle = button.Object.ToWorld(new Vector3(box.Frame.Center / Sprite.UnitsPerWorldUnit, 0));
        Vector3 position = camera.WorldToScreen(middle);
        bool isCovered = host.Pointers.TargetAt(new Vector2(position.X, position.Y)) != button;
        if (!isCovered)
        {
            json.WriteStartObject();
            json.WriteString("name", button.Object.GetInChildren<Label>()?.Text ?? button.Object.Name);
            json.WritePropertyName("at");
            WritePosition(json, position);
            json.WriteEndObject();
        }
    }

    /// <summary>Writes a position in pixels from the window's upper left corner, as the desktop counts them.</summary>
    internal static void WritePosition(Utf8JsonWriter json, Vector3 fromLowerLeft)
    {
        json.WriteStartArray();
        json.WriteNumberValue((int)fromLowerLeft.X);
        json.WriteNumberValue((int)(Host.Current.ScreenSize.Y - fromLowerLeft.Y));
        json.WriteEndArray();
    }
}
