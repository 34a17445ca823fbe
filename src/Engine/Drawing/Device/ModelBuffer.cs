using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// The framebuffer for the models in a render texture, with depth and stencil. It draws into the texture itself or, for
/// smooth edges, into several samples for each pixel.
/// </summary>
internal sealed class ModelBuffer(RenderTexture target, bool isSmooth) : IDisposable
{
    public const int SamplesOfPixel = 4;
    private const int Depth24Stencil8 = 0x88F0;

    private readonly uint framebuffer = Rlgl.LoadFramebuffer();
    private bool hasColors;
    private bool hasDepths;

    /// <summary>The graphics card's number for the texture of samples; 0 if there is none.</summary>
    public uint Samples { get; private set; }

    /// <summary>
    /// Whether the buffer can be used for another render texture: one with samples fits every texture of the same size.
    /// </summary>
    public bool Serves(RenderTexture other) => isSmooth && (other.Width, other.Height) == (target.Width, target.Height);

    /// <summary>
    /// Allocates the memory for colours or, after that, for depths, which is slow without a graphics card. Returns
    /// false if the buffer already has both.
    /// </summary>
    public bool TryToGrow()
    {
        if (!hasColors)
        {
            Samples = isSmooth ? Gl.LoadSamples(SamplesOfPixel, target.Width, target.Height) : 0;
            Rlgl.EnableFramebuffer(framebuffer);
            Gl.AttachColors(isSmooth ? Samples : target.Handle, isSmooth);
            hasColors = true;
            return true;
        }

        if (!hasDepths)
        {
            AddDepths();
            hasDepths = true;
            return true;
        }

        return false;
    }

    public void Use()
    {
        while (TryToGrow()) { }

        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
    }

    public void Dispose()
    {
        // This frees the depth buffer too.
        Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(Samples);
    }

    private void AddDepths() => AddDepths(framebuffer, target, isSmooth ? SamplesOfPixel : 0);

    /// <summary>Adds memory for depths and masks to a framebuffer. It is freed with the framebuffer.</summary>
    internal static void AddDepths(uint framebuffer, Texture target, int samples)
    {
        const FramebufferAttachTextureType Kind = FramebufferAttachTextureType.Renderbuffer;
        uint depths = Gl.LoadRenderbuffer(samples, Depth24Stencil8, target.Width, target.Height);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Depth, Kind, 0);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Stencil, Kind, 0);
    }
}
