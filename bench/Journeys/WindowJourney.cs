using Corvella.Cars;
using Corvella.Engine;
using Corvella.Game.Tests.Journeys;
using Corvella.Rooms;
using Corvella.Window.Tests.Playing;
using VxMatch3;

namespace Corvella.Bench;

/// <summary>
/// One journey in a real window on a virtual screen, with its saves on disk. The game is stepped as fast as it goes and
/// drawn twice in a second of its own time; the pointer is put into its input. A restart closes the window, and opens
/// another in the same process.
/// </summary>
public static class WindowJourney
{
    private const int StepsOfAFrame = 30;

    /// <param name="size">Of the window.</param>
    /// <param name="folder">A new one; it gets the saves, and a picture of every board, dialog and line.</param>
    public static Diary Play((int, int) size, string folder)
    {
        using Desktop desktop = new();
        OwnWindow.ShowOn(desktop);
        WindowHost? host = null;
        ProgressFolder? progress = null;
        int pictures = 0;
        Journey journey = new(seed: 1) { AfterStep = DrawIfDue, OnSight = SavePicture };
        Diary diary = journey.Play(Open);
        progress!.Dispose();
        return diary;

        Host Open(int seed, Log log, TimeProvider clock)
        {
            progress?.Dispose();
            progress =
                ProgressFolder.Open(Path.Combine(folder, "saves"), log, out string refusal)
                ?? throw new IOException(refusal);
            return host = new WindowHost(new WindowSettings { Size = size }, progress.Files, log, seed, clock);
        }

        void DrawIfDue()
        {
            if (host!.Clock.FrameCount % StepsOfAFrame == 1)
            {
                host.ShowFrame();
            }

            // Other threads read the pictures, and that takes real time.
            if (IsLoading(NavigationManager.instance?.CurrentScreen))
            {
                Thread.Sleep(16);
            }
        }

        void SavePicture(string sight) => host!.SavePicture(Path.Combine(folder, $"{++pictures:0000} {sight}.png"));
    }

    private static bool IsLoading(SceneObject? screen) =>
        screen is null
        || screen.Get<DecorateRoomScreen>() is { IsLoading: true }
        || screen.Get<AssembleCarScreen>() is { scene: null };
}
