using ProtoBuf;

namespace ProtoModels;

/// <summary>The collection of cues, cards and chalks.</summary>
[ProtoContract]
public sealed class CollectableItemsModel
{
    [ProtoMember(1)]
    public List<Item>? items { get; set; }

    [ProtoMember(2)]
    public TimeLimitedCards? timeLimitedCards { get; set; }

    [ProtoMember(3)]
    public ConsumableChalks? consumableChalks { get; set; }

    [ProtoMember(4)]
    public Deck? cardDeck { get; set; }

    [ProtoMember(5)]
    public VarietyItems? varietyItems { get; set; }

    /// <summary>How many of one chalk are owned.</summary>
    [ProtoContract]
    public sealed class ConsumableChalk
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public int numOwned { get; set; }
    }

    [ProtoContract]
    public sealed class ConsumableChalks
    {
        [ProtoMember(1)]
        public List<ConsumableChalk>? chalks { get; set; }
    }

    /// <summary>A set of collected items.</summary>
    [ProtoContract]
    public sealed class Deck
    {
        [ProtoMember(1)]
        public List<string>? items { get; set; }
    }

    /// <summary>One collected item, and its level.</summary>
    [ProtoContract]
    public sealed class Item
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public float level { get; set; }

        [ProtoMember(3)]
        public int currentLevelCollectedCount { get; set; }

        [ProtoMember(4)]
        public int totalCollectedCount { get; set; }

        [ProtoMember(5)]
        public bool hasBeenLookedAt { get; set; }

        [ProtoMember(6)]
        public long timeOfLastRepair { get; set; }

        [ProtoMember(7)]
        public int numOfGamesSinceLastRepair { get; set; }

        [ProtoMember(8)]
        public bool isBeingRepaired { get; set; }

        [ProtoMember(9)]
        public bool hasBeenUnlocked { get; set; }

        [ProtoMember(10)]
        public bool hasBeenUsed { get; set; }

        [ProtoMember(11)]
        public bool hasArrived { get; set; }

        [ProtoMember(12)]
        public long timeWhenImportStarted { get; set; }

        [ProtoMember(13)]
        public bool needsToArrive { get; set; }

        [ProtoMember(14)]
        public long timeWhenGotNewCueTicks { get; set; }

        [ProtoMember(15)]
        public bool needsToBeUnlockedByCollectingMinCards { get; set; }

        [ProtoMember(16)]
        public int totalNumberOfMultiplayerGamesPlayed { get; set; }

        [ProtoMember(17)]
        public long timeWhenStartedUpgradingTics { get; set; }

        [ProtoMember(18)]
        public bool isUpgrading { get; set; }

        [ProtoMember(19)]
        public int upgradingLevel { get; set; }

        [ProtoMember(20)]
        public int lastSeenUpgradeLevel { get; set; }
    }

    /// <summary>A card that is sold for a limited time.</summary>
    [ProtoContract]
    public sealed class TimeLimitedCard
    {
        [ProtoMember(1)]
        public string? cardName { get; set; }

        [ProtoMember(2)]
        public int numberAvailable { get; set; }

        [ProtoMember(3)]
        public int numberPurchased { get; set; }

        [ProtoMember(4)]
        public bool cardPlaced { get; set; }

        [ProtoMember(5)]
        public bool noCardAvailable { get; set; }

        [ProtoMember(6)]
        public bool wasUnlockedWithPayment { get; set; }

        [ProtoMember(7)]
        public bool hasBeenLookedAt { get; set; }
    }

    /// <summary>The cards that are sold now, and when they last changed.</summary>
    [ProtoContract]
    public sealed class TimeLimitedCards
    {
        [ProtoMember(1)]
        public List<TimeLimitedCard>? cards { get; set; }

        [ProtoMember(2)]
        public long timeWhenLastChanged { get; set; }
    }

    /// <summary>An item with several variations. The inventory of a room consists of such items.</summary>
    [ProtoContract]
    public sealed class VarietyItem
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public int varietyIndex { get; set; }

        [ProtoMember(3)]
        public bool owned { get; set; }
    }

    /// <summary>The collected items with several variations.</summary>
    [ProtoContract]
    public sealed class VarietyItems
    {
        [ProtoMember(1)]
        public List<VarietyItem>? items { get; set; }
    }
}
