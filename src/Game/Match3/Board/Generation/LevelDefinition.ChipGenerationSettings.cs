namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The weighted kinds and colours of the pieces that fall into a level.</summary>
    public sealed class ChipGenerationSettings
    {
        public List<ChipSetting> chipSettings = [];

        public bool isConfigured => chipSettings.Count > 0;

        public ChipGenerationSettings Clone() => new() { chipSettings = chipSettings.ConvertAll(s => s.Clone()) };

        /// <summary>One kind of piece, and how likely it is.</summary>
        public sealed class ChipSetting
        {
            /// <summary>The kinds that a generator can make. For any other kind, it makes a plain piece.</summary>
            public static readonly ChipType[] Kinds =
            [
                ChipType.Chip,
                ChipType.MonsterChip,
                ChipType.BunnyChip,
                ChipType.Bomb,
                ChipType.HorizontalRocket,
                ChipType.VerticalRocket,
                ChipType.DiscoBall,
            ];

            public ChipType chipType;
            public ItemColor itemColor;
            public float weight;

            public ChipSetting Clone() => (ChipSetting)MemberwiseClone();
        }
    }
}
