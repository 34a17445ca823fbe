using System.Runtime.Intrinsics;

namespace Corvella.Engine;

/// <summary>The cells of a coarse grid over the screen (16 x 32) that something covers, for a quick overlap test.</summary>
internal readonly record struct ScreenCells(Vector512<ulong> Bits)
{
    private const int Columns = 16;
    private const int Rows = 32;

    public static readonly ScreenCells All = new(Vector512<ulong>.AllBitsSet);

    /// <summary>Cells under a box given in clip coordinates, -1..1.</summary>
    public static ScreenCells Under(float left, float bottom, float right, float top)
    {
        int firstColumn = Cell(left, Columns);
        int lastColumn = Cell(right, Columns);
        int firstRow = Cell(bottom, Rows);
        int lastRow = Cell(top, Rows);
        ulong row = ((1ul << (lastColumn + 1)) - 1) & ~((1ul << firstColumn) - 1);
        ulong fourRows = row * 0x0001_0001_0001_0001ul;
        Span<ulong> words = stackalloc ulong[8];
        words.Clear();
        for (int word = firstRow / 4; word <= lastRow / 4; word++)
        {
            int from = Math.Max(firstRow - (word * 4), 0) * Columns;
            int to = Math.Min(lastRow + 1 - (word * 4), 4) * Columns;
            ulong rows = (to == 64 ? ulong.MaxValue : (1ul << to) - 1) & ~((1ul << from) - 1);
            words[word] = fourRows & rows;
        }

        return new ScreenCells(Vector512.Create<ulong>(words));
    }

    public bool Meets(in ScreenCells other) => (Bits & other.Bits) != Vector512<ulong>.Zero;

    public ScreenCells With(in ScreenCells other) => new(Bits | other.Bits);

    private static int Cell(float clip, int count) =>
        float.IsNaN(clip) ? 0 : (int)Math.Clamp((clip + 1) / 2 * count, 0, count - 1);
}
