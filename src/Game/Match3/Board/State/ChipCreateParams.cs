namespace VxMatch3;

/// <summary>What a generator draws for its next piece.</summary>
public record struct ChipCreateParams(ChipType chipType, ItemColor itemColor, bool hasIce = false, int iceLevel = 0);
