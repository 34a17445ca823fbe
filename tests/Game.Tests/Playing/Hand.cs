using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Game.Tests;

/// <summary>A pointer in the game of this thread's host, that presses only what a player could reach.</summary>
/// <param name="step">Lets the game go on by one step.</param>
/// <param name="point">Brings a real pointer to a pixel, its button down or up; if null, the host's input is fed.</param>
public sealed class Hand(Action step, Action<Vector2, bool>? point = null)
{
    /// <summary>Where a tap meets no control, at home and in the workshop.</summary>
    public static Vector2 Beside => Host.ScreenSize * new Vector2(0.5f, 0.77f);

    private static Host Host => Host.Current;

    public static Vector2 PixelOf(Vector3 world) =>
        NavigationManager.instance!.GetCamera()!.WorldToScreen(world).AsVector2();

    public static Vector2 PixelOf(Component widget) => PixelOf(widget.Object.WorldPosition);

    public static Vector2 PixelOf(Match3Game game, IntVector2 cell) =>
        PixelOf(game.LocalToWorldPosition(game.LocalPositionOfCenter(cell)));

    /// <summary>What a button reads, or else what it is called.</summary>
    public static string NameOf(Component button) => button.Object.GetInChildren<Label>()?.Text ?? button.Object.Name;

    public static List<Button> Reachable() => Host.Scenes.FindAll<Button>().FindAll(CanReach);

    /// <summary>False when no button in reach is called so, or reads something that begins so.</summary>
    public bool Press(string name)
    {
        Button? found = Host
            .Scenes.FindAll<Button>()
            .Find(button =>
                button.IsRunning
                && (button.Object.Name == name || NameOf(button).StartsWith(name, StringComparison.Ordinal))
                && CanReach(button)
            );
        if (found is not null)
        {
            Tap(PixelOf(found));
        }

        return found is not null;
    }

    public void Tap(Vector2 pixel, float seconds = 0.05f)
    {
        Press(pixel);
        Wait(seconds);
        Release(pixel);
        Wait(0.05f);
    }

    /// <summary>Takes so many steps from each pixel to the next, and rests as long at the last before it lets go.</summary>
    public void Drag(int steps, params Vector2[] path)
    {
        Press(path[0]);
        step();
        foreach ((Vector2 from, Vector2 to) in path.Zip([.. path[1..], path[^1]]))
        {
            for (int i = 1; i <= steps; i++)
            {
                Move(Vector2.Lerp(from, to, (float)i / steps));
                step();
            }
        }

        Release(path[^1]);
        step();
    }

    public void Wait(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds * GameClock.StepsPerSecond); i++)
        {
            step();
        }
    }

    private void Press(Vector2 pixel) => Point(pixel, isDown: true, Host.Input.Press);

    private void Move(Vector2 pixel) => Point(pixel, isDown: true, Host.Input.Move);

    private void Release(Vector2 pixel) => Point(pixel, isDown: false, Host.Input.Release);

    private void Point(Vector2 pixel, bool isDown, Action<int, Vector2> feed)
    {
        if (point is null)
        {
            feed(0, pixel);
        }
        else
        {
            point(pixel, isDown);
        }
    }

    private static bool CanReach(Button button) =>
        button is { IsRunning: true, IsInteractable: true }
        && !Entrance.IsComing(button.Object)
        && Host.Pointers.TargetAt(PixelOf(button)) == button;
}
