using System.Numerics;
using System.Runtime.Intrinsics;

namespace Corvella.Engine;

/// <summary>
/// The cells that something covers in a coarse grid over the screen (16 x 32), for a quick overlap test.
/// </summary>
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

    /// <summary>Returns the part of the screen in which two lists of hashes for its cells differ.</summary>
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

        // Whole pixels, and one more on every side because of the rounding.
        Vector2 size = screen.Size / new Vector2(Columns, Rows);
        low = Vector2.Truncate(low * size) - Vector2.One;
        high = Vector2.Truncate(high * size) + new Vector2(2);
        return new Rect(screen.Left + low.X, screen.Bottom + low.Y, high.X - low.X, high.Y - low.Y).Overlap(screen);
    }

    /// <summary>Mixes a number into the hashes of the covered cells.</summary>
    public void AddTo(Span<ulong> numbers, ulong added)
    {
        for (int word = 0; word < Vector512<ulong>.Count; word++)
        {
            for (ulong left = Bits[word]; left != 0; left &= left - 1)
            {
                ref ulong number = ref numbers[(word * 64) + BitOperations.TrailingZeroCount(left)];
                number = Mix(number, added);
            }
        }
    }

    /// <summary>Returns the hash of a hash and the next number. Their order matters.</summary>
    public static ulong Mix(ulong sum, ulong next) =>
        (BitOperations.RotateLeft(sum, 23) ^ next) * 0x9E37_79B9_7F4A_7C15;

    public bool Meets(in ScreenCells other) => (Bits & other.Bits) != Vector512<ulong>.Zero;

    public ScreenCells With(in ScreenCells other) => new(Bits | other.Bits);

    private static int Cell(float clip, int count) =>
        float.IsNaN(clip) ? 0 : (int)Math.Clamp((clip + 1) / 2 * count, 0, count - 1);
}
