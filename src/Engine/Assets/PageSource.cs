namespace Corvella.Engine;

/// <summary>Reads the pixels of one page when its texture asks for them, or ahead of that on another thread.</summary>
internal sealed class PageSource(string path)
{
    private Task<byte[]>? ahead;

    public void Prepare() => ahead ??= Task.Run(Read);

    public byte[] Take()
    {
        Task<byte[]>? reading = ahead;
        ahead = null;
        return reading?.GetAwaiter().GetResult() ?? Read();
    }

    private byte[] Read() => PicturePage.Read(path).Pixels;
}
