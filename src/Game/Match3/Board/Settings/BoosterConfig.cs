using ProtoBoosterType = ProtoModels.BoosterType;

namespace VxMatch3;

/// <summary>A booster that the player takes into a level, with the piece that it places.</summary>
public sealed class BoosterConfig
{
    public BoosterType boosterType { get; set; }

    public ChipType chipType => BoosterToChipType(boosterType);

    public static ChipType BoosterToChipType(BoosterType booster) =>
        booster switch
        {
            BoosterType.BombBooster => ChipType.Bomb,
            BoosterType.DiscoBooster => ChipType.DiscoBall,
            BoosterType.SeekingMissle => ChipType.SeekingMissle,
            _ => ChipType.VerticalRocket,
        };

    /// <summary>The type for save files, which store a missile as a rocket.</summary>
    public static ProtoBoosterType BoosterToProtoType(BoosterType booster) =>
        booster switch
        {
            BoosterType.BombBooster => ProtoBoosterType.BombBooster,
            BoosterType.DiscoBooster => ProtoBoosterType.DiscoBooster,
            _ => ProtoBoosterType.VericalRocketBooster,
        };
}
