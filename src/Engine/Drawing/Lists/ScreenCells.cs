using System.Numerics;
using System.Runtime.Intrinsics;

namespace Corvella.Engine;

/// <summary>A set of cells of a coarse grid over the screen. Items without a common cell don't overlap.</summary>
/// <param name="Bits">A bit for each cell, row by row from the lower left. Each number contains four rows.</param>
internal readonly record struct ScreenCells(Vector512<ulong> Bits)
{
    public const int Count = Columns * Rows;
    private const int Columns = 16;
    private const int Rows = 32;

    public static readonly ScreenCells All = new(Vector512<ulong>.AllBitsSet);

    /// <summary>Returns the cells under a box in clip coordinates, -1..1.</summary>
    public static ScreenCells Under(float left, float bottom, float right, float top)
    {
        int firstColumn = Cell(left, Columns);
        int lastColumn = Cell(right, Columns);
        int firstRow = Cell(bottom, Rows);
        int lastRow = Cell(top, Rows);

        // The covered columns, repeated in each of the four rows of a number.
        ulong row = LowBits(lastColumn + 1) & ~LowBits(firstColumn);
        ulong fourRows = row * 0x0001_0001_0001_0001ul;

        // In the first and the last number, perhaps not all four rows are covered.
        Span<ulong> words = stackalloc ulong[8];
        words.Clear();
        for (int word = firstRow / 4; word <= lastRow / 4; word++)
        {
            int lowestRow = word * 4;
            int firstCovered = Math.Max(firstRow - lowestRow, 0);
            int endCovered = Math.Min(lastRow + 1 - lowestRow, 4);
            ulong coveredRows = LowBits(endCovered * Columns) & ~LowBits(firstCovered * Columns);
            words[word] = fourRows & coveredRows;
        }

        return new ScreenCells(Vector512.Create<ulong>(words));
    }

    /// <summary>Returns the part of the screen where two lists have different hashes.</summary>
    public static Rect WhereDifferent(ReadOnlySpan<ulong> one, ReadOnlySpan<ulong> other, Rect screen)
    {
        Vector2 low = new(Columns, Rows);
        Vector2 high = Vector2.Zero;
        for (int cell = 0; cell < Count; cell++)
        {
            if (one[cell] != other[cell])
            {
                Vector2 corner = new(cell % Columns, cell / Columns);
                low = Vector2.Min(low, corner);
                high = Vector2.Max(high, corner + Vector2.One);
            }
        }

        // Round outwards to whole pixels.
        Vector2 cellSize = screen.Size / new Vector2(Columns, Rows);
        low = Vector2.Truncate(low * cellSize);
        high = Vector2.Truncate(high * cellSize) + Vector2.One;

        // Add one pixel on every side for the rounding errors.
        low -= Vector2.One;
        high += Vector2.One;
        return new Rect(screen.Left + low.X, screen.Bottom + low.Y, high.X - low.X, high.Y - low.Y).Overlap(screen);
    }

    /// <summary>Adds a number to the hashes of the covered cells.</summary>
    public void AddTo(Span<ulong> hashes, ulong added)
    {
        for (int word = 0; word < Vector512<ulong>.Count; word++)
        {
            ulong bitsLeft = Bits[word];
            while (bitsLeft != 0)
            {
                int bit = BitOperations.TrailingZeroCount(bitsLeft);
                ref ulong hash = ref hashes[(word * 64) + bit];
                hash = Mix(hash, added);

                // Clears the lowest bit.
                bitsLeft &= bitsLeft - 1;
            }
        }
    }

    /// <summary>Adds the next number to a hash. The order of the numbers matters.</summary>
    public static ulong Mix(ulong hash, ulong next) =>
        (BitOperations.RotateLeft(hash, 23) ^ next) * 0x9E37_79B9_7F4A_7C15;

    public bool Meets(in ScreenCells other) => (Bits & other.Bits) != Vector512<ulong>.Zero;

    public ScreenCells With(in ScreenCells other) => new(Bits | other.Bits);

    /// <summary>Returns the column or row of a clip coordinate, or the nearest one if it is off the screen.</summary>
    private static int Cell(float clip, int count) =>
        float.IsNaN(clip) ? 0 : (int)Math.Clamp((clip + 1) / 2 * count, 0, count - 1);

    private static ulong LowBits(int count) => count == 64 ? ulong.MaxValue : (1ul << count) - 1;
}
