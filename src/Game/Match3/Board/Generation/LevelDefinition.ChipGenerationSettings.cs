namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The kinds of pieces that fall into a level, and how often each falls.</summary>
    public sealed class ChipGenerationSettings
    {
        public List<ChipSetting> chipSettings = [];

        public bool isConfigured => chipSettings.Count > 0;

        public ChipGenerationSettings Clone() => new() { chipSettings = chipSettings.ConvertAll(s => s.Clone()) };

        /// <summary>One kind of piece, and how likely it is.</summary>
        public sealed class ChipSetting
        {
            /// <summary>The types that a generator can make. For any other type, it makes a plain piece.</summary>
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
