namespace VxMatch3;

/// <summary>The next piece of a generator, chosen at random.</summary>
public record struct ChipCreateParams(ChipType chipType, ItemColor itemColor, bool hasIce = false, int iceLevel = 0);
