namespace VxMatch3;

/// <summary>A table of pieces, which supplies a part of the pieces of some generators.</summary>
public sealed class GeneratorSlotSettings
{
    /// <summary>The percentage of pieces that come from this table.</summary>
    public float weight;
    public bool hasIce;
    public int iceLevel;
    public List<LevelDefinition.ChipGenerationSettings.ChipSetting> chipSettings = [];

    public GeneratorSlotSettings Clone() =>
        new()
        {
            weight = weight,
            hasIce = hasIce,
            iceLevel = iceLevel,
            chipSettings = chipSettings.ConvertAll(s => s.Clone()),
        };
}
