/*
 * Gathers the player's saved state in one protobuf message, with nested classes for gifts, the
 * profile and sessions. The setters are plain, so related members, such as an amount and its
 * protected copy, stay in step only if the caller sets both. The member numbers identify the data
 * in a saved record: a property can be renamed, but a changed number loses the stored value.
 * Missing fields read as 0, false or null. The class isn't Extensible, so fields it doesn't know
 * are dropped when a record is read and written again.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's record: money, settings, purchases, and the data of the maker's other games.</summary>
[ProtoContract]
public sealed class PlayerModel
{
    [ProtoMember(1)]
    public bool shownTutorial { get; set; }

    [ProtoMember(2)]
    public bool playerRatedApp { get; set; }

    /// <summary>
    /// Separate from coins, which is the amount that secCoins covers. Setting one doesn't change
    /// the other.
    /// </summary>
    [ProtoMember(3)]
    public int coinCount { get; set; }

    [ProtoMember(4)]
    public bool shownMainMenuTutorial { get; set; }

    [ProtoMember(5)]
    public int score { get; set; }

    [ProtoMember(6)]
    public int leagueGamesPlayed { get; set; }

    [ProtoMember(7)]
    public int arcadeGamesPlayed { get; set; }

    [ProtoMember(8)]
    public bool playerLikedFacebookPage { get; set; }

    /// <summary>
    /// Setting this doesn't touch secCoins. After a change to 500, the caller must also assign a
    /// new SecureLong with Value 500, since Value can only be set at creation; otherwise the two
    /// disagree.
    /// </summary>
    [ProtoMember(9)]
    public int coins { get; set; }

    [ProtoMember(10)]
    public bool starsForCoinsTipShown { get; set; }

    [ProtoMember(11)]
    public long creationTime { get; set; }

    [ProtoMember(12)]
    public int usedShoe { get; set; }

    [ProtoMember(13)]
    public int usedRacket { get; set; }

    [ProtoMember(14)]
    public int numBalls { get; set; }

    [ProtoMember(15)]
    public long lastBallsDelivery { get; set; }

    [ProtoMember(16)]
    public bool leagueTutorialShown { get; set; }

    [ProtoMember(17)]
    public bool spinTutorialShown { get; set; }

    [ProtoMember(18)]
    public bool multiplayerMatchPlayed { get; set; }

    [ProtoMember(19)]
    public int multiplayerWins { get; set; }

    [ProtoMember(20)]
    public int multiplayerLoses { get; set; }

    [ProtoMember(21)]
    public long timeStartedCollectingPoints { get; set; }

    [ProtoMember(22)]
    public long countryPoints { get; set; }

    [ProtoMember(23)]
    public long rankingsScore { get; set; }

    [ProtoMember(24)]
    public long competitionStart { get; set; }

    [ProtoMember(25)]
    public long competitionEnd { get; set; }

    [ProtoMember(26)]
    public int usedCourt { get; set; }

    [ProtoMember(27)]
    public int usedLook { get; set; }

    [ProtoMember(28)]
    public int usedCameraView { get; set; }

    /// <summary>
    /// Uses the same entry type as attributes, so an entry alone doesn't tell which of the two
    /// lists it came from.
    /// </summary>
    [ProtoMember(29)]
    public List<SkillLevel>? skills { get; set; }

    [ProtoMember(30)]
    public int skillPoints { get; set; }

    /// <summary>
    /// Holds ActiveTraining entries, while the member activeTraining holds Training entries. The
    /// similar names stand for different types and different stored data.
    /// </summary>
    [ProtoMember(31)]
    public List<ActiveTraining>? trainings { get; set; }

    [ProtoMember(32)]
    public string? name { get; set; }

    [ProtoMember(33)]
    public int flag { get; set; }

    /// <summary>
    /// A list of its own with the type of trainings; moving an entry between them takes a removal
    /// and an addition.
    /// </summary>
    [ProtoMember(34)]
    public List<ActiveTraining>? trainingsCooldown { get; set; }

    [ProtoMember(35)]
    public List<ActiveTraining>? trainingsToDisplay { get; set; }

    [ProtoMember(36)]
    public List<CharacterLookProperty>? look { get; set; }

    [ProtoMember(37)]
    public bool lookChosen { get; set; }

    /// <summary>When <see cref="energy"/> was last set, in ticks. Since then, lives may have come back.</summary>
    [ProtoMember(38)]
    public long lastTimeTookEnergy { get; set; }

    /// <summary>The lives at the time <see cref="lastTimeTookEnergy"/>, in points of energy.</summary>
    [ProtoMember(39)]
    public float energy { get; set; }

    /// <summary>
    /// Stored as a float, like energy, so don't assume a whole number when comparing.
    /// </summary>
    [ProtoMember(40)]
    public float energyDrinkCount { get; set; }

    [ProtoMember(41)]
    public bool energyDrinkGiven { get; set; }

    /// <summary>
    /// A record without this field reads as 0, so 0 must keep meaning "no version stored".
    /// </summary>
    [ProtoMember(42)]
    public int version { get; set; }

    [ProtoMember(43)]
    public List<InAppPurchaseDAO>? purchases { get; set; }

    /// <summary>
    /// The flag is negative, so that a record without it, which reads as false, leaves
    /// notifications on. Turning the meaning round would switch them off for such records.
    /// </summary>
    [ProtoMember(44)]
    public bool notificationsOff { get; set; }

    [ProtoMember(45)]
    public float eloRating { get; set; }

    [ProtoMember(46)]
    public long idNum { get; set; }

    [ProtoMember(47)]
    public long timeToNextFreeCoins { get; set; }

    /// <summary>
    /// A float counts in steps of one only up to 16,777,216; adding 1 to that number gives the same
    /// number again.
    /// </summary>
    [ProtoMember(48)]
    public float gamesWon { get; set; }

    [ProtoMember(49)]
    public long timeToNextDailyCoins { get; set; }

    [ProtoMember(50)]
    public int DailyCoinsCount { get; set; }

    /// <summary>
    /// Null when nothing was stored, and also after an empty list was saved, because an empty list
    /// writes no field.
    /// </summary>
    [ProtoMember(51)]
    public List<string>? multiplayerMessages { get; set; }

    /// <summary>The player's vxdollars.</summary>
    [ProtoMember(52)]
    public int vorlaneDollars { get; set; }

    [ProtoMember(53)]
    public int practiceModeGamesPlayed { get; set; }

    [ProtoMember(54)]
    public int x01ModeGamesPlayed { get; set; }

    [ProtoMember(55)]
    public int aroundTheClockGamesPlayed { get; set; }

    [ProtoMember(56)]
    public int aiGamesPlayed { get; set; }

    [ProtoMember(57)]
    public int passAndPlayGamesPlayed { get; set; }

    /// <summary>
    /// The profile keeps a player id of its own in lastKnowPid; neither follows the other by
    /// itself.
    /// </summary>
    [ProtoMember(58)]
    public string? pid { get; set; }

    /// <summary>
    /// A running amount next to coins, not derived from it: a change of coins leaves it as it was.
    /// </summary>
    [ProtoMember(59)]
    public int coinsSinceLastSync { get; set; }

    [ProtoMember(60)]
    public int dollarsSinceLastSync { get; set; }

    [ProtoMember(61)]
    public float gamesWonSinceLastSync { get; set; }

    [ProtoMember(62)]
    public int aimTutorialShownTimes { get; set; }

    [ProtoMember(63)]
    public int markTutorialShownTimes { get; set; }

    /// <summary>
    /// Stored beside coinsSinceLastSync as a second number. Dollars and won games have the same
    /// pair, so a change to the syncing of one pair probably concerns the other two.
    /// </summary>
    [ProtoMember(64)]
    public int coinsSinceLastSyncAtSync { get; set; }

    [ProtoMember(65)]
    public int dollarsSinceLastSyncAtSync { get; set; }

    [ProtoMember(66)]
    public float gamesWonSinceLastSyncAtSync { get; set; }

    [ProtoMember(67)]
    public bool shownCloudSyncLogin { get; set; }

    /// <summary>
    /// The entries are SkillLevel objects as in skills, but the two lists have separate numbers, 68
    /// and 29, and never mix in a record.
    /// </summary>
    [ProtoMember(68)]
    public List<SkillLevel>? attributes { get; set; }

    [ProtoMember(69)]
    public long timeToTrainingFinished { get; set; }

    /// <summary>
    /// Each entry says by its trainingType whether it improves an attribute or a skill, so one list
    /// can hold both kinds.
    /// </summary>
    [ProtoMember(70)]
    public List<Training>? activeTraining { get; set; }

    [ProtoMember(71)]
    public int genderSelect { get; set; }

    /// <summary>
    /// Separate from sfxVolume: the sound can be off while the volume keeps its value. A missing
    /// flag means on.
    /// </summary>
    [ProtoMember(72)]
    public bool sfxOff { get; set; }

    [ProtoMember(73)]
    public bool musicOff { get; set; }

    [ProtoMember(74)]
    public long lastTimeMoodBoost { get; set; }

    [ProtoMember(75)]
    public float mood { get; set; }

    [ProtoMember(76)]
    public bool hasLoggedIntoFacebook { get; set; }

    /// <summary>
    /// These are worn or held items. The list of the same name in OwnedItemsDAO counts consumed
    /// items and has another entry type.
    /// </summary>
    [ProtoMember(77)]
    public List<UsedItemProperty>? usedItems { get; set; }

    [ProtoMember(78)]
    public bool hasShownTrainingTutorial { get; set; }

    [ProtoMember(79)]
    public bool canCloudSync { get; set; }

    /// <summary>
    /// A missing field reads as 0, just like a stored volume of 0, so the value alone can't tell a
    /// new record from a silent one.
    /// </summary>
    [ProtoMember(80)]
    public float sfxVolume { get; set; }

    [ProtoMember(81)]
    public float musicVolume { get; set; }

    /// <summary>The player's stars.</summary>
    [ProtoMember(82)]
    public int diamonds { get; set; }

    /// <summary>
    /// Not nullable, so a record without it gets the enum's zero value.
    /// </summary>
    [ProtoMember(83)]
    public HandednessSettings handedness { get; set; }

    [ProtoMember(84)]
    public long timeWhenLastCollectedFreeCoins { get; set; }

    [ProtoMember(85)]
    public long timeWhenLastCollectedDailyCoins { get; set; }

    [ProtoMember(86)]
    public bool multiplayerTutorialShown { get; set; }

    [ProtoMember(87)]
    public int timesCollectedFreeCoins { get; set; }

    [ProtoMember(88)]
    public bool isPromotedUser { get; set; }

    /// <summary>
    /// Null until experiment data exists; the flags inside then tell which buckets are valid.
    /// </summary>
    [ProtoMember(89)]
    public ExperimentsData? experiments { get; set; }

    [ProtoMember(90)]
    public bool isFreeEnergyGiven { get; set; }

    [ProtoMember(91)]
    public PlayerCards? playerCards { get; set; }

    [ProtoMember(92)]
    public float ambientVolume { get; set; }

    /// <summary>
    /// The rank is stored in three members, this one, rankLevelFloat and rankLevelDouble, and no
    /// setter updates the others.
    /// </summary>
    [ProtoMember(93)]
    public int rankLevel { get; set; }

    [ProtoMember(94)]
    public int rankExperience { get; set; }

    [ProtoMember(95)]
    public AchivementsDAO? achievements { get; set; }

    /// <summary>
    /// An int in spite of its name, so it can't hold a fraction. Changing the type to float would
    /// change the wire format and break the reading of saved records.
    /// </summary>
    [ProtoMember(96)]
    public int rankLevelFloat { get; set; }

    /// <summary>
    /// Can hold a fraction, for example 3.5, where the two int members can only hold 3 or 4. Number
    /// 97 is skipped before it.
    /// </summary>
    [ProtoMember(98)]
    public double rankLevelDouble { get; set; }

    [ProtoMember(99)]
    public long totalCashWon { get; set; }

    [ProtoMember(100)]
    public bool disableReplays { get; set; }

    /// <summary>
    /// Has room for more than rankExperience, an int that ends at 2,147,483,647. Check the range
    /// before copying this value there.
    /// </summary>
    [ProtoMember(101)]
    public long rankExperienceLong { get; set; }

    /// <summary>
    /// False when the field is missing, so an older or new record counts as not accepted.
    /// </summary>
    [ProtoMember(102)]
    public bool acceptedTermsOfService { get; set; }

    [ProtoMember(103)]
    public LootCratesModel? lootCratesModel { get; set; }

    [ProtoMember(104)]
    public CollectableItemsModel? collectableItems { get; set; }

    [ProtoMember(105)]
    public long maxReportedTime { get; set; }

    /// <summary>Shows whether <see cref="coins"/> was changed from outside the game.</summary>
    [ProtoMember(106)]
    public SecureLong? secCoins { get; set; }

    /// <summary>Shows whether <see cref="vorlaneDollars"/> was changed from outside the game.</summary>
    [ProtoMember(107)]
    public SecureLong? secVorlaneDollars { get; set; }

    /// <summary>Shows whether <see cref="diamonds"/> was changed from outside the game.</summary>
    [ProtoMember(108)]
    public SecureLong? secDiamonds { get; set; }

    /// <summary>
    /// Holds whole numbers, while energy is a float, so a fraction of energy must be converted
    /// before it fits here.
    /// </summary>
    [ProtoMember(109)]
    public SecureLong? secLives { get; set; }

    /// <summary>
    /// The numbers jump from 109 to 111. Don't give 110 to a new member without checking that no
    /// saved record uses it.
    /// </summary>
    [ProtoMember(111)]
    public MultiplayerRoomsData? multiplayerRoomsData { get; set; }

    [ProtoMember(112)]
    public PlayerProfileData? profileData { get; set; }

    [ProtoMember(113)]
    public List<string>? selectedCues { get; set; }

    [ProtoMember(114)]
    public string? selectedPoolCueConfig { get; set; }

    [ProtoMember(115)]
    public PlayerTrainingStats? trainingStats { get; set; }

    /// <summary>
    /// The numbers 116 to 118 are skipped before this one; the same care applies to them as to 110.
    /// </summary>
    [ProtoMember(119)]
    public bool disableProfileImageInMultiplayer { get; set; }

    [ProtoMember(120)]
    public bool disableFacebookNameInMultiplayer { get; set; }

    [ProtoMember(121)]
    public int lastPolicyUpdateShown { get; set; }

    [ProtoMember(122)]
    public string? analyticsGuid { get; set; }

    [ProtoMember(123)]
    public string? language { get; set; }

    [ProtoMember(124)]
    public CityBossesData? cityBossesData { get; set; }

    [ProtoMember(125)]
    public CitiesData? citiesData { get; set; }

    /// <summary>
    /// One entry for each session; null when none was stored.
    /// </summary>
    [ProtoMember(126)]
    public List<UsageData>? usageDataList { get; set; }

    [ProtoMember(127)]
    public bool isFirstReplayUsed { get; set; }

    [ProtoMember(128)]
    public MultiplayerStats? multiplayerStats { get; set; }

    [ProtoMember(129)]
    public GivenGiftsData? givenGiftsData { get; set; }

    [ProtoMember(130)]
    public bool isTestUser { get; set; }

    /// <summary>
    /// Unlike the coins, the trophies have no plain amount in this class. A null Value therefore
    /// leaves no other number here to fall back on.
    /// </summary>
    [ProtoMember(131)]
    public SecureLong? trophies { get; set; }

    [ProtoMember(132)]
    public int ic { get; set; }

    [ProtoMember(133)]
    public int ic1 { get; set; }

    [ProtoMember(134)]
    public int ic2 { get; set; }

    [ProtoMember(135)]
    public string? facebookPlayerId { get; set; }

    [ProtoMember(136)]
    public string? applePlayerId { get; set; }

    /// <summary>The last stage for which the player got a gift for progress.</summary>
    [ProtoContract]
    public sealed class GivenGiftsData
    {
        /// <summary>
        /// Reads as 0 when nothing was stored, so 0 can't be told apart from a missing field.
        /// </summary>
        [ProtoMember(1)]
        public int lastStageWhenGivenGift { get; set; }
    }

    /// <summary>The profile that other players see.</summary>
    [ProtoContract]
    public sealed class PlayerProfileData
    {
        [ProtoMember(1)]
        public long timeLastSet { get; set; }

        [ProtoMember(2)]
        public string? fbPlayerId { get; set; }

        [ProtoMember(3)]
        public string? avatarImageUrl { get; set; }

        /// <summary>
        /// A copy apart from the record's own name; changing one leaves the other as it was.
        /// </summary>
        [ProtoMember(4)]
        public string? playerName { get; set; }

        /// <summary>
        /// A string, whereas flag in the record is an int, so the two can't be assigned to each
        /// other directly.
        /// </summary>
        [ProtoMember(5)]
        public string? playerFlag { get; set; }

        [ProtoMember(6)]
        public string? lastKnowPid { get; set; }

        /// <summary>
        /// Tells whether lastKnowPid may be relied on; set both together, since neither setter
        /// looks at the other.
        /// </summary>
        [ProtoMember(7)]
        public bool isPidKnown { get; set; }

        [ProtoMember(8)]
        public bool isFbDataKnown { get; set; }
    }

    /// <summary>The player's activity in one session.</summary>
    [ProtoContract]
    public sealed class UsageData
    {
        [ProtoMember(1)]
        public long timeSessionStart { get; set; }

        [ProtoMember(2)]
        public long lastTimeSessionExit { get; set; }

        [ProtoMember(3)]
        public long timeCameBack { get; set; }

        /// <summary>
        /// A count, although it is a long like the times around it.
        /// </summary>
        [ProtoMember(4)]
        public long countTimesCameBack { get; set; }

        [ProtoMember(5)]
        public int coinsUsed { get; set; }

        [ProtoMember(6)]
        public int levelsPassed { get; set; }
    }
}
