/*
 * Records for each promotion when it arrived and how often it was seen or bought, beside a copy of
 * the offer itself, and keeps the player's test groups. The classes down to InAppPromotion are
 * Extensible, so their unknown fields survive loading and saving.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The promotions that the player has seen.</summary>
[ProtoContract]
public sealed class InAppPromotionDAO : Extensible
{
    [ProtoMember(1)]
    public List<PromotionPersistentObject> promotions { get; } = [];

    [ProtoMember(2)]
    public long lastRefreshTime { get; set; }

    [ProtoMember(3)]
    public List<ABBucket> abBuckets { get; } = [];

    /// <summary>The group that the player is in for one test.</summary>
    [ProtoContract]
    public sealed class ABBucket : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string bucketName { get; set; } = "";

        [ProtoMember(2)]
        public int bucketIndex { get; set; }
    }

    /// <summary>A promotion, and when the player saw it.</summary>
    [ProtoContract]
    public sealed class PromotionPersistentObject : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string promotionID { get; set; } = "";

        /// <summary>
        /// Number 2 is unused above; keep it so, because stored data may hold another value under
        /// it.
        /// </summary>
        [ProtoMember(3)]
        public long ticksWhenFirstSeen { get; set; }

        [ProtoMember(4)]
        public bool isSeen { get; set; }

        /// <summary>
        /// The copy has an Id of its own, and nothing keeps it equal to promotionID.
        /// </summary>
        [ProtoMember(5)]
        public InAppPromotionDB.InAppPromotion? promotionObject { get; set; }

        [ProtoMember(6)]
        public bool isCurrentlyOnServer { get; set; }

        /// <summary>
        /// No unit is fixed here, so check the writers before comparing this with
        /// ticksWhenFirstSeen.
        /// </summary>
        [ProtoMember(7)]
        public long timestampWhenGotData { get; set; }

        [ProtoMember(8)]
        public long timestampWhenLastSeen { get; set; }

        [ProtoMember(9)]
        public long timestampWhenLastAutoPromote { get; set; }

        [ProtoMember(10)]
        public long timesCounterAutoPromotion { get; set; }

        [ProtoMember(11)]
        public long timesCounterSeen { get; set; }

        [ProtoMember(12)]
        public long timesCounterPurchase { get; set; }
    }
}
