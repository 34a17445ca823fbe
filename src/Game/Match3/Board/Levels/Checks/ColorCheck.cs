namespace VxMatch3;

/// <summary>
/// Finds colours that colour-blind players confuse. One such pair is allowed if nothing hides the pieces' outlines.
/// </summary>
internal static class ColorCheck
{
    /// <summary>Colours that everybody can tell apart.</summary>
    public static readonly ItemColor[] Safe =
    [
        ItemColor.Yellow,
        ItemColor.Orange,
        ItemColor.Turqoise,
        ItemColor.AdditionalElement,
        ItemColor.Blue,
    ];

    private static readonly (ItemColor First, ItemColor Second)[] ConfusedPairs =
    [
        (ItemColor.Blue, ItemColor.Purple),
        (ItemColor.Red, ItemColor.Green),
        (ItemColor.Green, ItemColor.Orange),
    ];

    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        List<ItemColor> colors = level.PieceColors();
        (ItemColor First, ItemColor Second)[] pairs = Array.FindAll(
            ConfusedPairs,
            pair => colors.Contains(pair.First) && colors.Contains(pair.Second)
        );
        bool hidesOutlines = level.slots.Exists(static cell => cell.hasIce || cell.hasNet || cell.hasColorSlate);
        int allowedPairs = hidesOutlines ? 0 : 1;
        if (pairs.Length > allowedPairs)
        {
            string pairNames = string.Join(", and ", pairs.Select(static pair => $"{pair.First} and {pair.Second}"));
            string rule = hidesOutlines ? "ice, nets and grass allow no such pair" : "one such pair is the most";
            yield return new LevelFault(
                Part: null,
                $"colour-blind players confuse {pairNames}: {rule}. "
                    + $"Lines like 'piece: Chip Yellow 1' choose others: {string.Join(", ", Safe)} are safe together"
            );
        }
    }
}
