namespace VxMatch3;

/// <summary>A generator's own table of pieces, from which it makes a part of its pieces.</summary>
public sealed class GeneratorSlotSettings
{
    /// <summary>Chance in percent that a piece comes from this table.</summary>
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
