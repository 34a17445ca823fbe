namespace VxMatch3;

/// <summary>The colours that pieces can have.</summary>
public static class ItemColors
{
    public static readonly ItemColor[] OfPieces = Array.FindAll(Enum.GetValues<ItemColor>(), IsPieceColor);

    /// <summary>Whether a plain piece can have this colour.</summary>
    public static bool IsPieceColor(this ItemColor color) => color is >= ItemColor.Red and <= ItemColor.Gray;
}
