using Raylib_cs;

namespace Corvella.Engine;

/// <summary>
/// The framebuffer for the models in a render texture, with depths and a stencil. For smooth edges, it draws into its
/// own texture with several samples for each pixel.
/// </summary>
internal sealed class ModelBuffer(RenderTexture target, bool isSmooth) : IDisposable
{
    public const int SamplesPerPixel = 4;
    private const int Depth24Stencil8 = 0x88F0;

    private readonly uint framebuffer = Rlgl.LoadFramebuffer();
    private bool hasColors;
    private bool hasDepths;

    /// <summary>The number of the texture with the samples; 0 if there is none.</summary>
    public uint SampleTexture { get; private set; }

    /// <summary>Whether another texture can use this buffer for smooth edges.</summary>
    public bool Fits(RenderTexture other) => isSmooth && (other.Width, other.Height) == (target.Width, target.Height);

    /// <summary>
    /// Allocates the memory for colours, and in the next call for depths. Each is slow without a graphics card. Returns
    /// false if the buffer already has both.
    /// </summary>
    public bool TryToAllocateMore()
    {
        if (!hasColors)
        {
            SampleTexture = isSmooth ? Gl.CreateSampleTexture(SamplesPerPixel, target.Width, target.Height) : 0;
            Rlgl.EnableFramebuffer(framebuffer);
            Gl.AttachColors(isSmooth ? SampleTexture : target.Handle, isSmooth);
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
        while (TryToAllocateMore()) { }

        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
    }

    public void Dispose()
    {
        // This frees the depth buffer too.
        Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(SampleTexture);
    }

    private void AddDepths() => AddDepths(framebuffer, target, isSmooth ? SamplesPerPixel : 0);

    /// <summary>Adds memory for depths and masks to a framebuffer. It is freed with the framebuffer.</summary>
    internal static void AddDepths(uint framebuffer, Texture target, int samples)
    {
        const FramebufferAttachTextureType Kind = FramebufferAttachTextureType.Renderbuffer;
        uint depths = Gl.LoadRenderbuffer(samples, Depth24Stencil8, target.Width, target.Height);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Depth, Kind, mipLevel: 0);
        Rlgl.FramebufferAttach(framebuffer, depths, FramebufferAttachType.Stencil, Kind, mipLevel: 0);
    }
}
