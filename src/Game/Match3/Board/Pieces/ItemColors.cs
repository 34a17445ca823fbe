namespace VxMatch3;

/// <summary>Tells the colours of pieces from the other values of <see cref="ItemColor"/>.</summary>
public static class ItemColors
{
    public static readonly ItemColor[] OfPieces = Array.FindAll(Enum.GetValues<ItemColor>(), IsPieceColor);

    /// <summary>
    /// Whether a plain piece can have this colour; the other values are for goals, levels and powerups.
    /// </summary>
    public static bool IsPieceColor(this ItemColor color) => color is >= ItemColor.Red and <= ItemColor.Gray;
}
