namespace Corvella.Engine;

/// <summary>
/// Pixels on their way from a file to the graphics card. Their memory is given back to the system at once; the managed
/// heap would keep such large blocks.
/// </summary>
internal sealed unsafe class NativePixels(int size) : IDisposable
{
    public byte* Start { get; } = NativeHeap.TakeLargeBlock(size);

    public Span<byte> Span => new(Start, size);

    public void Dispose() => NativeHeap.FreeLargeBlock(Start, size);
}
