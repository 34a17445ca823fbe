using Corvella.Engine;

namespace Corvella.Backend;

/// <summary>The gifts that a message can contain. The game doesn't use this class.</summary>
public sealed class VxMessageConfig
{
    public List<FacebookGiftObject> giftDefinitions = [];

    /// <summary>The kinds of gifts in a friend's message.</summary>
    public enum FbObjectType
    {
        EnergyGift = 0,
        CoinGift = 1,
        DollarGift = 2,
        CinemaTrip = 3,
        None = 4,
    }

    public static VxMessageConfig? instance =>
        Host.Current.Assets.Load<VxMessageConfig>("VxServerAssets/VxMessageConfig");

    public FacebookGiftObject? GetGiftForType(FbObjectType type) =>
        giftDefinitions.Find(gift => gift.objectType == type);

    /// <summary>A kind of gift between friends.</summary>
    public sealed class FacebookGiftObject
    {
        public FbObjectType objectType;
        public string? objectId;
        public string? message;
        public float popularityBoost;
        public float moodBoost;
        public int coinCost;
    }
}
