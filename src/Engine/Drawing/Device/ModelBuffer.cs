using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// Where the models of a render texture are drawn, with depth and stencil: into the texture itself, or for smooth edges
/// into several samples for each of its pixels.
/// </summary>
internal sealed class ModelBuffer(RenderTexture target, bool isSmooth) : IDisposable
{
    public const int SamplesOfPixel = 4;
    private const int Depth24Stencil8 = 0x88F0;

    private readonly uint framebuffer = Rlgl.LoadFramebuffer();
    private bool hasColors;
    private bool hasDepths;

    /// <summary>The card's number for the texture of samples; 0 when there are none.</summary>
    public uint Samples { get; private set; }

    /// <summary>Samples belong to no texture in particular, and serve any of their size.</summary>
    public bool Serves(RenderTexture other) => isSmooth && (other.Width, other.Height) == (target.Width, target.Height);

    /// <summary>Takes the memory of one of its two halves, which is slow without a graphics card; false when it has both.</summary>
    public bool TryToGrow()
    {
        if (!hasColors)
        {
            Samples = isSmooth ? Gl.LoadSamples(SamplesOfPixel, target.Width, target.Height) : 0;
            Rlgl.EnableFramebuffer(framebuffer);
            Gl.AttachColors(isSmooth ? Samples : target.Handle, isSmooth);
            return hasColors = true;
        }

        if (!hasDepths)
        {
            AddDepths();
            return hasDepths = true;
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
        // Takes the depth buffer along.
        Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(Samples);
    }

    private void AddDepths() => AddDepths(framebuffer, target, isSmooth ? SamplesOfPixel : 0);

    /// <summary>Room for depths and masks beside the colours; it goes with the framebuffer.</summary>
    internal static void AddDepths(uint framebuffer, Texture target, int samples)
    {
        const FramebufferAttachTextureType Kind = FramebufferAttachTextureType.Renderbuffer;
        uint depths = Gl.LoadRenderbuffer(samples, Depth24Stencil8, target.Width, target.Height);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Depth, Kind, 0);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Stencil, Kind, 0);
    }
}
