namespace Corvella.Engine;

/// <summary>The current and the last picture of a camera, to find out whether anything has changed.</summary>
internal sealed class CameraView
{
    private DrawList last = new();
    private Camera? camera;
    private Rect pixels;
    private Color? background;

    public DrawList Current { get; private set; } = new();

    /// <summary>Gathers the current picture. Returns whether it is the same as the last one.</summary>
    public bool Refresh(RenderQueue queue, Camera camera)
    {
        (last, Current) = (Current, last);
        queue.Draw(camera, Current);
        bool isSame =
            this.camera == camera
            && pixels == camera.PixelRect
            && background == camera.Background
            && Current.LooksLike(last);
        this.camera = camera;
        pixels = camera.PixelRect;
        background = camera.Background;
        return isSame;
    }
}
