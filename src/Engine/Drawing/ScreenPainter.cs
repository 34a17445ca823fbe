using System.Diagnostics;

namespace Corvella.Engine;

/// <summary>Draws the game when, and only when, it looks different from what is on the screen.</summary>
internal sealed class ScreenPainter : IDisposable
{
    private readonly GraphicsDevice device = new();
    private readonly SeenObjects seen = new();
    private readonly List<CameraView> views = [];
    private int drawnCameras;

    public FrameFigures LastFrame { get; private set; }

    /// <summary>Draws into the back of the window; false when the picture is the one shown already.</summary>
    public bool Paint(SceneList scenes, bool evenIfSame)
    {
        long start = Stopwatch.GetTimestamp();
        seen.Refresh(scenes);
        IReadOnlyList<Camera> cameras = seen.Cameras;
        while (views.Count < cameras.Count)
        {
            views.Add(new CameraView());
        }

        bool isWindowSame = !evenIfSame && cameras.Count == drawnCameras;
        device.DrawCalls = 0;
        device.FitPages(Host.Current.ScreenSize);
        for (int i = 0; i < cameras.Count; i++)
        {
            bool isSame = views[i].Look(seen, cameras[i]);
            if (cameras[i].Target is null)
            {
                isWindowSame &= isSame;
            }
            else if (!isSame)
            {
                // Straight away, so that a camera after it shows the new content.
                device.Draw(views[i].Current, cameras[i]);
            }
        }

        drawnCameras = cameras.Count;
        TimeSpan gathering = Stopwatch.GetElapsedTime(start);
        if (isWindowSame)
        {
            return false;
        }

        for (int i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target is null)
            {
                device.Draw(views[i].Current, cameras[i]);
            }
        }

        LastFrame = new FrameFigures(device.DrawCalls, gathering);
        return true;
    }

    public void Dispose() => device.Dispose();
}
