using System.IO.MemoryMappedFiles;

namespace Corvella.Engine;

/// <summary>
/// Pixels on their way from a file to the graphics card. They lie in memory that goes back to the system at once; the
/// managed heap and that of the C library would keep the room of such large things.
/// </summary>
internal sealed unsafe class NativePixels : IDisposable
{
    private readonly MemoryMappedFile memory;
    private readonly MemoryMappedViewAccessor view;
    private readonly int size;
    private readonly byte* start;

    public NativePixels(int size)
    {
        this.size = size;
        memory = MemoryMappedFile.CreateNew(null, size);
        view = memory.CreateViewAccessor();
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
    }

    public byte* Start => start;

    public Span<byte> Span => new(start, size);

    public void Dispose()
    {
        view.SafeMemoryMappedViewHandle.ReleasePointer();
        view.Dispose();
        memory.Dispose();
    }
}
