namespace Corvella.Engine;

/// <summary>What a camera sees now and what it saw last, to tell whether anything has changed.</summary>
internal sealed class CameraView
{
    private DrawList last = new();
    private Camera? camera;
    private Rect pixels;
    private Color? background;

    public DrawList Current { get; private set; } = new();

    /// <summary>Gathers the present picture; true when it is the same as before.</summary>
    public bool Look(SeenObjects seen, Camera camera)
    {
        (last, Current) = (Current, last);
        seen.Draw(camera, Current);
        bool isSame =
            this.camera == camera
            && pixels == camera.PixelRect
            && background == camera.Background
            && Current.LooksLike(last);
        (this.camera, pixels, background) = (camera, camera.PixelRect, camera.Background);
        return isSame;
    }
}
