namespace VxMatch3;

/// <summary>
/// Refuses pairs of colours that colour-blind players confuse. One pair is allowed, as the outlines of the pieces help,
/// but none if ice, nets or grass hide the outlines.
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

    private static readonly ItemColor[][] Alike =
    [
        [ItemColor.Blue, ItemColor.Purple],
        [ItemColor.Red, ItemColor.Green],
        [ItemColor.Green, ItemColor.Orange],
    ];

    public static IEnumerable<LevelFault> FindFaults(LevelDefinition level)
    {
        List<ItemColor> colors = level.PieceColors();
        string[] pairs =
        [
            .. Alike.Where(pair => Array.TrueForAll(pair, colors.Contains)).Select(pair => string.Join(" and ", pair)),
        ];
        bool hidesOutlines = level.slots.Exists(static cell =>
            cell is { hasIce: true } or { hasNet: true } or { hasColorSlate: true }
        );
        if (pairs.Length > (hidesOutlines ? 0 : 1))
        {
            string rule = hidesOutlines ? "ice, nets and grass allow no such pair" : "one such pair is the most";
            yield return new LevelFault(
                null,
                $"colour-blind players confuse {string.Join(", and ", pairs)}: {rule}. "
                    + $"Lines like 'piece: Chip Yellow 1' choose others: {string.Join(", ", Safe)} are safe together"
            );
        }
    }
}
