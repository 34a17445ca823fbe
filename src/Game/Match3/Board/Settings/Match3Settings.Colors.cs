using Corvella.Engine;

namespace VxMatch3;

public sealed partial class Match3Settings
{
    /// <summary>A variant of the piece colours.</summary>
    public sealed class ChipColorSettings
    {
        public string? name { get; set; }
        public List<ChipChange> chipChanges { get; set; } = [];
        public bool hasBoxes { get; set; }

        public ChipChange? GetChipChange(ItemColor itemColor) =>
            chipChanges.Find(change => change.itemColor == itemColor);
    }

    /// <summary>How the pieces of one colour look in this variant.</summary>
    public sealed class ChipChange
    {
        public ItemColor itemColor { get; set; }

        /// <summary>Whether the piece changes too, and not only its box.</summary>
        public bool change { get; set; }
        public float hue { get; set; }
        public float saturation { get; set; } = 1f;
        public float brightness { get; set; } = 1f;
        public Sprite? textureReplace { get; set; }
        public float scale { get; set; } = 1f;
        public float boxHue { get; set; }
        public float boxSaturation { get; set; } = 1f;
        public float boxBrightness { get; set; } = 1f;
    }

    /// <summary>The material of the monsters that eat pieces of one colour.</summary>
    public sealed class MonsterColorSettings
    {
        public ItemColor itemColor { get; set; }
        public Material? material { get; set; }
    }
}
