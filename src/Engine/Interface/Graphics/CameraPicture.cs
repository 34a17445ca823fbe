using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// Shows what a camera of models sees. It gives the camera a texture with as many pixels as its own rectangle has in the
/// window, and takes it away while it isn't shown, so that nothing is drawn or held for nobody.
/// </summary>
public sealed class CameraPicture : Graphic
{
    private const float LongestSide = 4096;

    private Camera? camera;
    private Sprite? picture;

    public Camera? Camera
    {
        get => camera;
        set
        {
            if (camera != value)
            {
                Release();
                camera = value;
                Fit();
            }
        }
    }

    /// <summary>The texture's size in pixels, for a picture that isn't to follow its rectangle.</summary>
    public Vector2? Resolution { get; set; }

    protected internal override void OnEnable() => Fit();

    protected internal override void LateUpdate() => Fit();

    protected internal override void OnDisable() => Release();

    protected override void Draw(DrawList list, Rect frame, in Matrix4x4 place, Color color)
    {
        if (picture is not null && camera is { IsRunning: true })
        {
            list.Draw(picture, frame, place, new Tint(color));
        }
    }

    private void Fit()
    {
        if (camera is null || !IsRunning)
        {
            return;
        }

        Vector2 size = Vector2.Max(Resolution ?? PixelsInWindow(), Vector2.One);
        size = Vector2.Round(size * Math.Min(1, LongestSide / Math.Max(size.X, size.Y)));
        if (picture?.Size != size)
        {
            Release();
            camera.Target = new RenderTexture((int)size.X, (int)size.Y);
            picture = new Sprite(camera.Target);
        }
    }

    private Vector2 PixelsInWindow()
    {
        if (Box is not { } box || Camera.Main is not { } main)
        {
            return Host.Current.ScreenSize;
        }

        Vector3 corner = Object.ToWorld(new Vector3(box.Frame.Size / Sprite.UnitsPerWorldUnit, 0));
        return Vector3.Abs(main.WorldToScreen(corner) - main.WorldToScreen(Object.WorldPosition)).AsVector2();
    }

    private void Release()
    {
        camera?.Target?.Release();
        camera?.Target = null;
        picture = null;
    }
}
