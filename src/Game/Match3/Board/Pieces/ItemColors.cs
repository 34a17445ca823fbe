namespace VxMatch3;

/// <summary>Tells the colours of pieces from the other values of <see cref="ItemColor"/>.</summary>
public static class ItemColors
{
    public static readonly ItemColor[] OfPieces = Array.FindAll(Enum.GetValues<ItemColor>(), IsPieceColor);

    /// <summary>Can a piece have the colour? The others only stand in levels and goals.</summary>
    public static bool IsPieceColor(this ItemColor color) => color is >= ItemColor.Red and <= ItemColor.Gray;
}
