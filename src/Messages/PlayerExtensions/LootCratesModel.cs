using ProtoBuf;

namespace ProtoModels;

/// <summary>The crates that the player has won, and the state of their opening.</summary>
[ProtoContract]
public sealed class LootCratesModel
{
    [ProtoMember(1)]
    public List<LootSpace>? lootSpaces { get; set; }

    [ProtoMember(2)]
    public int additionalNumberOfSpaces { get; set; }

    [ProtoMember(3)]
    public long lastTimeWhenFreeBoxGiven { get; set; }

    [ProtoMember(4)]
    public int numberOFBoxesGiven { get; set; }

    [ProtoMember(5)]
    public int progressBoxProgress { get; set; }

    [ProtoMember(6)]
    public int maxMultiplayerSeasonReached { get; set; }

    [ProtoMember(7)]
    public long lastTimeWhenProgressBoxBecameAvailable { get; set; }

    [ProtoMember(8)]
    public int progressBoxesOpenedLast24Hours { get; set; }

    [ProtoMember(9)]
    public LootboxSpeedType speedType { get; set; }

    [ProtoMember(10)]
    public List<LootBoxProgress>? progressList { get; set; }

    [ProtoMember(11)]
    public List<LootBoxProgress>? boxTypeProgressList { get; set; }

    /// <summary>How often a kind of crate was given, and how its chances have grown.</summary>
    [ProtoContract]
    public sealed class LootBoxProgress
    {
        [ProtoMember(1)]
        public int boxType { get; set; }

        [ProtoMember(2)]
        public int subtype { get; set; }

        [ProtoMember(3)]
        public float cumulativeNewChance { get; set; }

        [ProtoMember(4)]
        public float rareCardsSubcount { get; set; }

        [ProtoMember(5)]
        public float epicCardsSubcount { get; set; }

        [ProtoMember(6)]
        public int season { get; set; }

        [ProtoMember(7)]
        public int numTimesGiven { get; set; }
    }

    /// <summary>How fast crates open.</summary>
    public enum LootboxSpeedType
    {
        def = 0,
        times2 = 1,
        times4 = 2,
    }

    /// <summary>A space for a crate, and the crate in it.</summary>
    [ProtoContract]
    public sealed class LootSpace
    {
        [ProtoMember(1)]
        public bool isOccupied { get; set; }

        [ProtoMember(2)]
        public int boxType { get; set; }

        [ProtoMember(3)]
        public long timeWhenStartedOpening { get; set; }

        [ProtoMember(4)]
        public bool isOpening { get; set; }

        [ProtoMember(5)]
        public int subtype { get; set; }

        [ProtoMember(6)]
        public int season { get; set; }

        [ProtoMember(7)]
        public bool isOpened { get; set; }

        [ProtoMember(8)]
        public bool useServerTime { get; set; }
    }
}
