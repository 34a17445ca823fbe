/*
 * Holds the rooms, the named matchmaking plans and the rules for player names in one protobuf
 * message. A room refers to other data by plain strings and indexes, which nothing here resolves
 * or checks. The serializer matches members by number alone, so a member may be renamed, but its
 * number must keep its meaning. Zero, false and the declared string defaults are left out when
 * writing and come back from the initial values, so a reader can't tell them from a missing field.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The directory of the multiplayer rooms.</summary>
[ProtoContract]
public sealed class MultiplayerRooms : Extensible
{
    /// <summary>
    /// Without a setter the serializer adds to the existing list, so merging a second message into
    /// this object appends rooms and doesn't replace them.
    /// </summary>
    [ProtoMember(1)]
    public List<RoomInfo> rooms { get; } = [];

    /// <summary>
    /// Stored apart from the minVersion of a room and that of a format range; nothing here combines
    /// the three.
    /// </summary>
    [ProtoMember(2)]
    public int minVersion { get; set; }

    [ProtoMember(3)]
    public List<ConnectionDescription> connectionDescriptions { get; } = [];

    [ProtoMember(4)]
    public List<UsernameRule> usernameRules { get; } = [];

    /// <summary>The format of rooms for each version of the game.</summary>
    [ProtoContract]
    public sealed class RoomFormats : Extensible
    {
        [ProtoMember(1)]
        public int defaultFormat { get; set; }

        /// <summary>
        /// Ranges are neither sorted nor checked for overlap. With 1 to 5 and 4 to 9, version 4
        /// fits both, and the consumer's search decides; the order of the list survives the
        /// transfer, so it can matter.
        /// </summary>
        [ProtoMember(2)]
        public List<RoomFormatRange> ranges { get; } = [];

        /// <summary>The format for a range of versions.</summary>
        [ProtoContract]
        public sealed class RoomFormatRange : Extensible
        {
            [ProtoMember(1)]
            public int minVersion { get; set; }

            /// <summary>
            /// A missing maximum reads as 0, not as "no upper limit", so an open range needs a
            /// large number.
            /// </summary>
            [ProtoMember(2)]
            public int maxVersion { get; set; }

            [ProtoMember(3)]
            public int format { get; set; }
        }
    }

    /// <summary>One room: its look, fee and rules.</summary>
    [ProtoContract]
    public sealed class RoomInfo : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string roomSprite { get; set; } = "";

        /// <summary>
        /// The flag, the sprite and the colour travel independently, so a sprite may be present
        /// while this is false.
        /// </summary>
        [ProtoMember(2)]
        public bool useRibbonSprite { get; set; }

        [ProtoMember(3), DefaultValue("")]
        public string ribbonSprite { get; set; } = "";

        [ProtoMember(4)]
        public InternalColor? ribbonColor { get; set; }

        [ProtoMember(5), DefaultValue("")]
        public string coinSprite { get; set; } = "";

        [ProtoMember(6)]
        public int fee { get; set; }

        [ProtoMember(7)]
        public int numBalls { get; set; }

        [ProtoMember(8)]
        public int redsConfiguration { get; set; }

        [ProtoMember(9)]
        public int numLines { get; set; }

        [ProtoMember(10)]
        public bool allIn { get; set; }

        /// <summary>
        /// Nothing enforces that minStake is at most maxStake, so whoever edits the room data must
        /// keep the order.
        /// </summary>
        [ProtoMember(11)]
        public int minStake { get; set; }

        [ProtoMember(12)]
        public int maxStake { get; set; }

        [ProtoMember(13)]
        public int experienceForWin { get; set; }

        [ProtoMember(14)]
        public int experienceForLose { get; set; }

        [ProtoMember(15), DefaultValue("")]
        public string rankedConnectionName { get; set; } = "";

        [ProtoMember(16)]
        public int minGamesToPlayBeforeOpen { get; set; }

        [ProtoMember(17)]
        public bool canUseTopView { get; set; }

        /// <summary>
        /// A multiplier that is left out arrives as 0, not 1, so a neutral factor must be sent
        /// explicitly.
        /// </summary>
        [ProtoMember(18)]
        public float aimLengthMult { get; set; }

        [ProtoMember(19)]
        public SpreadDefinition.FloatRange? lengthRange { get; set; }

        [ProtoMember(20)]
        public int prize { get; set; }

        [ProtoMember(21)]
        public int room { get; set; }

        [ProtoMember(22), DefaultValue("")]
        public string roomName { get; set; } = "";

        [ProtoMember(23)]
        public float score { get; set; }

        [ProtoMember(24)]
        public int EloRatingK { get; set; }

        [ProtoMember(25), DefaultValue("")]
        public string overrideWinMsgOnCard { get; set; } = "";

        [ProtoMember(26), DefaultValue("")]
        public string overrideFeeMsgOnCard { get; set; } = "";

        [ProtoMember(27), DefaultValue("")]
        public string arenaName { get; set; } = "";

        /// <summary>
        /// Index 0 looks the same as "not set" to the reader, so the entry at 0 is in effect the
        /// default.
        /// </summary>
        [ProtoMember(28)]
        public int arenaIndex { get; set; }

        [ProtoMember(29)]
        public int tableConfigIndex { get; set; }

        [ProtoMember(30)]
        public int maxStarRankForEntry { get; set; }

        [ProtoMember(31)]
        public float influenceOfSkill { get; set; }

        [ProtoMember(32)]
        public float skillOffset { get; set; }

        [ProtoMember(33)]
        public float inflounceOfEquipment { get; set; }

        [ProtoMember(34)]
        public bool shouldReportToServer { get; set; }

        [ProtoMember(35)]
        public bool shouldShowIntro { get; set; }

        [ProtoMember(36)]
        public float stars { get; set; }

        [ProtoMember(37)]
        public int starsType { get; set; }

        [ProtoMember(38)]
        public float racketInfluence { get; set; }

        [ProtoMember(39)]
        public float shoeInfluence { get; set; }

        [ProtoMember(40)]
        public SpreadDefinition.FloatRange? maxSkillDifference { get; set; }

        [ProtoMember(41), DefaultValue("")]
        public string description { get; set; } = "";

        [ProtoMember(42)]
        public bool isElite { get; set; }

        [ProtoMember(43)]
        public bool canUseShear { get; set; }

        [ProtoMember(44)]
        public SpreadDefinition? spreadDef { get; set; }

        /// <summary>
        /// One format beside the formats by version below; both can be filled, and the message
        /// itself gives neither precedence.
        /// </summary>
        [ProtoMember(45)]
        public int format { get; set; }

        /// <summary>
        /// Inside this class the name means the nested RoomFormats, not the type of the namespace
        /// that RoomIntroMessage uses. Their field numbers agree, so the bytes are compatible, but
        /// C# can't assign one to the other.
        /// </summary>
        [ProtoMember(46)]
        public RoomFormats? formats { get; set; }

        [ProtoMember(47)]
        public bool disableVisualisePower { get; set; }

        [ProtoMember(48)]
        public LockCondition? lockCondition { get; set; }

        [ProtoMember(49), DefaultValue("")]
        public string roomUrl { get; set; } = "";

        [ProtoMember(50), DefaultValue("")]
        public string roomNameExtension { get; set; } = "";

        [ProtoMember(51)]
        public int aimingType { get; set; }

        [ProtoMember(52)]
        public float aimingPressure { get; set; }

        [ProtoMember(53)]
        public int minVersion { get; set; }

        [ProtoMember(54)]
        public bool showProfilesInGame { get; set; }

        [ProtoMember(55)]
        public int controlsIndex { get; set; }

        [ProtoMember(56)]
        public int gameRules { get; set; }

        [ProtoMember(57)]
        public int lootBoxSeason { get; set; }

        [ProtoMember(58)]
        public bool giveLootBox { get; set; }

        /// <summary>
        /// Read this switch before the factor and the ball count that follow it: both are 0 when
        /// not sent, and a factor of 0 would wipe out what it multiplies.
        /// </summary>
        [ProtoMember(59)]
        public bool useAimingMultWhenLessThanBalls { get; set; }

        [ProtoMember(60)]
        public float aimingMultWhenLessThenBalls { get; set; }

        [ProtoMember(61)]
        public int minBallsBeforeAimingMult { get; set; }

        [ProtoMember(62)]
        public bool useNominatePockets { get; set; }

        [ProtoMember(63)]
        public bool use8BallNominatePockets { get; set; }

        [ProtoMember(64)]
        public float rackVelocityMult { get; set; }

        /// <summary>
        /// Carries what physicsTableIndex can't say alone: true with 0 selects index 0, while false
        /// with 0 means no override.
        /// </summary>
        [ProtoMember(65)]
        public bool overrideTableConfig { get; set; }

        [ProtoMember(66)]
        public int physicsTableIndex { get; set; }

        /// <summary>
        /// Guards ballScale, which is 0 when not sent; scaling without this test would shrink the
        /// balls to nothing.
        /// </summary>
        [ProtoMember(67)]
        public bool overrideBallScale { get; set; }

        [ProtoMember(68)]
        public float ballScale { get; set; }

        [ProtoMember(69)]
        public int bonusForMySeasonCue { get; set; }

        [ProtoMember(70)]
        public int bonusForMySeasonCueMin { get; set; }

        [ProtoMember(71)]
        public int bonusForMySeasonCueMax { get; set; }

        /// <summary>
        /// Counts whole seconds, so one hour is 3600.
        /// </summary>
        [ProtoMember(72)]
        public long timeIntervalForUpdateSponsorshipsInSeconds { get; set; }

        /// <summary>
        /// Number 73 is skipped here, and 89 further down. Data that arrives under them is held as
        /// extension data and written back, so a new member with either number would pick up such
        /// values.
        /// </summary>
        [ProtoMember(74)]
        public int connectionFlowType { get; set; }

        [ProtoMember(75), DefaultValue("")]
        public string customServerAddress { get; set; } = "";

        [ProtoMember(76)]
        public int serverPort { get; set; }

        [ProtoMember(77)]
        public int connectionProtocol { get; set; }

        [ProtoMember(78)]
        public bool isOffline { get; set; }

        [ProtoMember(79)]
        public int maxTimesToGiveLootBox { get; set; }

        [ProtoMember(80)]
        public float rewindTime { get; set; }

        [ProtoMember(81), DefaultValue("")]
        public string roomStyleBase { get; set; } = "";

        [ProtoMember(82)]
        public float maxTimeForPlayerTurn { get; set; }

        [ProtoMember(83)]
        public bool useTopViewCameraForShots { get; set; }

        [ProtoMember(84), DefaultValue("")]
        public string tableNameConfigIndex { get; set; } = "";

        [ProtoMember(85)]
        public bool isGivingSponsorships { get; set; }

        /// <summary>
        /// Nothing makes the probabilities add up to 1, so a consumer should check or divide by
        /// their sum. As weights, 2, 1 and 1 give 50, 25 and 25 per cent.
        /// </summary>
        [ProtoMember(86)]
        public List<TaskProbability> taskProbabilities { get; } = [];

        /// <summary>
        /// Unlike a single int member, a 0 inside the list is written, so the count and positions
        /// of the elements survive.
        /// </summary>
        [ProtoMember(87)]
        public List<int> arenaIndexes { get; } = [];

        [ProtoMember(88), DefaultValue("")]
        public string openLink { get; set; } = "";

        [ProtoMember(90)]
        public bool preferTopView { get; set; }

        [ProtoMember(91)]
        public bool useFx { get; set; }

        [ProtoMember(92)]
        public bool useFxIfHasFXDefinedInSettings { get; set; }

        /// <summary>
        /// This and hideOnIOS are false when not sent, so a room is hidden only where the data asks
        /// for it.
        /// </summary>
        [ProtoMember(93)]
        public bool hideOnAndroid { get; set; }

        [ProtoMember(94)]
        public bool hideOnIOS { get; set; }

        [ProtoMember(95)]
        public bool topViewPrimary { get; set; }

        [ProtoMember(96)]
        public int snookersRequiredToWin { get; set; }

        [ProtoMember(97)]
        public bool useSnookerStateGameTypeIfPossible { get; set; }

        [ProtoMember(98)]
        public int mt { get; set; }

        [ProtoMember(99)]
        public int wt { get; set; }

        [ProtoMember(100)]
        public int lt { get; set; }

        /// <summary>
        /// Field numbers from 16 on need a longer key: for 101 it is 101 × 8 = 808, sent as the two
        /// bytes A8 06.
        /// </summary>
        [ProtoMember(101)]
        public int connectionProtocolExtended { get; set; }
    }

    /// <summary>A pattern for checking the names of players.</summary>
    [ProtoContract]
    public sealed class UsernameRule : Extensible
    {
        /// <summary>
        /// Kept as text and not compiled here, so a malformed pattern shows itself only where it is
        /// applied.
        /// </summary>
        [ProtoMember(1), DefaultValue("")]
        public string matchPattern { get; set; } = "";

        [ProtoMember(2)]
        public bool ignoreCase { get; set; }
    }
}
