using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Colour, depth and stencil with several samples for each pixel, whose mean gives smooth edges.</summary>
internal sealed class SmoothBuffer : IDisposable
{
    private const int Rgba8 = 0x8058;
    private const int Depth24Stencil8 = 0x88F0;
    private const uint ReadSide = 0x8CA8;
    private const uint DrawSide = 0x8CA9;

    private readonly uint framebuffer = Rlgl.LoadFramebuffer();
    private readonly uint colors;
    private readonly int samples;

    public SmoothBuffer(int width, int height, int samples)
    {
        // Asked for one, a driver may give the least number above it that it has.
        this.samples = samples > 1 ? samples : 0;
        (Width, Height) = (width, height);
        colors = Attach(Rgba8, FramebufferAttachType.ColorChannel0);
        Attach(Depth24Stencil8, FramebufferAttachType.Depth, FramebufferAttachType.Stencil);
    }

    public int Width { get; }

    public int Height { get; }

    public void Use() => Rlgl.EnableFramebuffer(framebuffer);

    /// <summary>Writes the mean of each pixel's samples into a framebuffer of the same size.</summary>
    public void Resolve(uint target)
    {
        Rlgl.BindFramebuffer(ReadSide, framebuffer);
        Rlgl.BindFramebuffer(DrawSide, target);
        Gl.CopyColors(Width, Height);
    }

    public void Dispose()
    {
        // Takes the depth buffer along.
        Rlgl.UnloadFramebuffer(framebuffer);
        Gl.UnloadRenderbuffer(colors);
    }

    private uint Attach(int format, params ReadOnlySpan<FramebufferAttachType> roles)
    {
        uint buffer = Gl.LoadRenderbuffer(samples, format, Width, Height);
        foreach (FramebufferAttachType role in roles)
        {
            Rlgl.FramebufferAttach(framebuffer, buffer, role, FramebufferAttachTextureType.Renderbuffer, 0);
        }

        return buffer;
    }
}
