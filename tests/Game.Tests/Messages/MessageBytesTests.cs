using ProtoBuf;
using ProtoModels;
using ProtoModels.Snooker;
using ProtoModels.Wire;
using static Corvella.Game.Tests.Messages.Codec;
using Node = ProtoModels.ANNComitee.ANNData.ANNLayerData.ANNNodeData;
using Pool = ProtoModels.PoolGameTypeOnlineSerialization;
using Sponsorship = ProtoModels.MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship;

namespace Corvella.Game.Tests.Messages;

/// <summary>The exact bytes of messages. Saves and other programs rely on them.</summary>
public class MessageBytesTests
{
    private const string MinusOne = "FF FF FF FF FF FF FF FF FF 01";

    /// <summary>The bytes of each message.</summary>
    public static TheoryData<string, object> Written() =>
        new()
        {
            // Saves
            {
                "40 01",
                new AppRateDAO { userDoesNotLikeApp = true }
            },
            {
                "",
                new AnalyticsDAO // None of its members is stored.
                {
                    version = 3,
                    sessionNum = 4,
                    lastTimeWhenExited = 5,
                }
            },
            { "10 00", new CloudSyncData.CloudSyncFile() },
            {
                "10 " + MinusOne,
                new CloudSyncData { snapshotId = -1, snapshotGUID = null! }
            },
            {
                "0A 04 10 00 1A 00",
                new CloudSyncData { files = { new() { guid = "" } } }
            },
            {
                "08 " + MinusOne + "18 " + MinusOne + "28 " + MinusOne,
                new SnapshotSyncInfo
                {
                    localSnapVersion = -1,
                    serverSnapSentVersion = -1,
                    serverSnapAcceptedVersion = -1,
                }
            },
            {
                "0A 00",
                new RequestsBackendStorage { lastKnownPid = "" }
            },
            {
                "12 02 0A 00",
                new Match3Stages { stages = [new() { stageName = "" }] }
            },
            {
                "20 01 20 01",
                new Match3Stages.Stage
                {
                    forbittenBoosters = [BoosterType.VericalRocketBooster, BoosterType.VericalRocketBooster],
                }
            },
            {
                "30 80 80 80 80 10",
                new OwnedItemDAO { count = 1L << 32 }
            },
            {
                "",
                new PlayerModel { rankLevelDouble = -0.0 }
            },
            {
                "C2 08 00",
                new PlayerModel { applePlayerId = "" }
            },
            {
                "C2 06 00",
                new PlayerModel { collectableItems = new() }
            },
            {
                "FA 06 00",
                new PlayerModel { multiplayerRoomsData = new() }
            },
            {
                "98 05 01",
                new PlayerModel { handedness = HandednessSettings.LeftHand }
            },
            // Backend
            { "08 00", new StatusMessage() },
            {
                "08 01",
                new StatusMessage { success = true, message = "" }
            },
            {
                "0A 00",
                new Pid { pid = "" }
            },
            { "", new Pid() },
            { "08 00 18 00", new CompetitionMessage() },
            {
                "A2 01 01 37",
                new Lead.Leaderboard.Ranking { rank2 = "7" }
            },
            {
                "0A 00",
                new ServerMessages.VxServerMessage { title = "", imageUrl = "" }
            },
            {
                "1D 00 00 C0 3F",
                new ServerMessages.VxServerMessage.Attachment.Params { floatArg = 1.5f }
            },
            { "08 00", new FriendsProfiles.FriendProfileData.Picture.Data() },
            {
                "1A 00",
                new FriendsProfiles { myPicture = new() }
            },
            {
                "0A 03 12 01 37 0A 03 12 01 38",
                new PlayerPositions
                {
                    players =
                    {
                        new() { playerId = "7" },
                        new() { playerId = "8" },
                    },
                }
            },
            {
                "0A 00",
                new PlayerPositions { players = { new() } }
            },
            // Cue sports
            {
                "50 03 50 05",
                new Pool.StartTurnParams { touchingBallsIndexes = { 3, 5 } }
            },
            {
                "08 00",
                new Pool.StartTurnParams { activePlayerServerId = 0 }
            },
            {
                "15 00 00 80 3F",
                new Pool.Vector3 { x = -0f, y = 1 }
            },
            {
                "1A 00",
                new Pool.BoardState.BallState { position = new() }
            },
            {
                "15 00 00 80 3F 1D 00 00 80 3F",
                new InternalColor { r = 1, a = 1 }
            },
            {
                "A5 04 00 00 00 00",
                new Challenge { topAimLengthMult = 0 }
            },
            {
                "82 01 00",
                new HitInfo { id = "" }
            },
            {
                "12 00",
                new GameStateCommand { id = "" }
            },
            {
                "0A 00",
                new MultiplayerRooms { rooms = { new() } }
            },
            {
                "22 00",
                new RoomIntroMessage { cueName = "" }
            },
            {
                "95 01 00 00 C0 7F",
                new MultiplayerRooms.RoomInfo { aimLengthMult = BitConverter.Int32BitsToSingle(0x7fc00000) }
            },
            {
                "10 " + MinusOne,
                new TaskProbability { typeInt = -1 }
            },
            {
                "1A 00",
                new State { scores = [new()] }
            },
            {
                "0A 00",
                new PlayerBreak.PlayerTurn { pottedBalls = [new()] }
            },
            {
                "2A 00",
                new StageDefinition.GameParameters { aiPlayer = new() }
            },
            {
                "0A 05 0D 00 00 80 3F",
                new SpreadDefinition.RangedPoint { value = new() { min = 1 } }
            },
            {
                "70 00 70 07",
                new RecMatch.RecPlayerTurn { potBallTypes = { 0, 7 } }
            },
            {
                "42 00",
                new RecMatch.PlayerActions { changeCueShowActions = { new() } }
            },
            {
                "E0 0C 01",
                new RecMatch.ChangeReboundShowAction { directionSpriteShow = true }
            },
            {
                "08 FE FF FF FF FF FF FF FF FF 01",
                new Pool.StartTurnParams { activePlayerServerId = -2 }
            },
            {
                "30 00",
                new Pool.StartTurnParams { repositionType = 0 }
            },
            // Player extensions
            {
                "08 03 15 00 00 80 3F",
                new SkillLevel { type = SkillType.Attack, level = 1 }
            },
            {
                "18 05",
                new SkillLevel { type = SkillType.Serve, skillTypeInt = 5 }
            },
            {
                "12 00",
                new UsedItemProperty { activeId = "" }
            },
            {
                "48 01",
                new LootCratesModel { speedType = LootCratesModel.LootboxSpeedType.times2 }
            },
            {
                "12 03 12 01 61",
                new PlayerCards { cards = [new() { cardId = "a" }] }
            },
            {
                "12 00",
                new CollectableItemsModel { timeLimitedCards = new() }
            },
            {
                "0A 01 61 15 00 00 20 40",
                new CollectableItemsModel.Item { name = "a", level = 2.5f }
            },
            {
                "A0 01 01",
                new CollectableItemsModel.Item { lastSeenUpgradeLevel = 1 }
            },
            {
                "0A 00 0A 01 78",
                new CollectableItemsModel.Deck { items = ["", "x"] }
            },
            {
                "0A 00",
                new CollectableItemsModel.ConsumableChalks { chalks = [new()] }
            },
            {
                "08 01 10 FA 01",
                new Sponsorship.Reward { type = Sponsorship.Reward.Type.vxdollars, cost = 250 }
            },
            {
                "52 00 52 02 08 05 52 00",
                new MultiplayerStats.GameStats { breaks = [new(), new() { score = 5 }, new()] }
            },
            {
                "08 01",
                new Training { trainingType = TrainingType.Skill }
            },
            {
                "0A 00",
                new PlayerCards.PlayerCard { cardTemplateId = "" }
            },
            {
                "48 02",
                new LootCratesModel { speedType = LootCratesModel.LootboxSpeedType.times4 }
            },
            {
                "40 01",
                new LootCratesModel.LootSpace { useServerTime = true }
            },
            {
                "1D 00 00 80 3E",
                new LootCratesModel.LootBoxProgress { cumulativeNewChance = 0.25f }
            },
            // Careers and events
            {
                "50 05",
                new OnlineEventsData.OnlineEventData { stageStats = 5 }
            },
            {
                "5A 00",
                new OnlineEventsData.OnlineEventData { likes = [new()] }
            },
            {
                "09 00 00 00 00 00 00 F8 3F",
                new OnlineEventsData.OnlineEventScore { score = 1.5 }
            },
            {
                "C8 01 64",
                new UserChallengeDetails.UserChallengeBody { max_leaderboard_entries = 100 }
            },
            {
                "15 00 00 00 3F",
                new UserChallengeDetails.userchallengeleaderboard { score = 0.5f }
            },
            {
                "18 01",
                new LeaderboardUpdateResponse { shouldUploadReplay = true }
            },
            {
                "10 01",
                new LeagueMemberDAO { isHuman = true }
            },
            {
                "50 01",
                new CareerGroupDAO { isActive = true }
            },
            {
                "0A 02 08 07 10 01",
                new TournamentCareerDAO.ActiveSeasonInterval.ActiveEvent
                {
                    eventInfo = new() { namedEventId = 7 },
                    isStarted = true,
                }
            },
            {
                "21 00 00 00 00 00 00 E0 3F",
                new PlayerSkillDataDB.Shot { pocketOrthoDistance = 0.5 }
            },
            {
                "80 01 01",
                new OnlineChallengesDAO.StageData { isDownloadIncrementSent = true }
            },
            {
                "0A 02 18 01",
                new MailMessages { messages = [new() { isRead = true }] }
            },
            {
                "20 " + MinusOne,
                new MailMessages.Message { timeReceived = -1 }
            },
            {
                "0A 01 61 10 02",
                new ABTestData.TestData { id = "a", variantIndex = 2 }
            },
            {
                "0A 00 0A 00",
                new Promotions { promotions = [new(), new()] }
            },
            { "11 00 00 00 00 00 00 00 00", new CurrencyExchange() },
            {
                "0A 00 11 00 00 00 00 00 00 00 80",
                new CurrencyExchange { currency = "", amount = -0.0 }
            },
            {
                "10 01",
                new AdConfigModel { linkType = ActionLinkType.PublisherLink }
            },
            {
                "10 3C",
                new InAppAdsModel { secondsTillPoll = 60 }
            },
            {
                "12 00",
                new Position.positionData { value = new() }
            },
            {
                "22 00",
                new PlayerInfoStats { stats = new() }
            },
            {
                "09 00 00 00 00 00 00 F0 3F 09 00 00 00 00 00 00 00 00",
                new Node { weights = [1, 0] }
            },
            {
                "18 05",
                new Node { nodeType = Node.ANNNodeType.Tanh }
            },
            {
                "0A 02 08 00",
                new FBPlayerProfile.Picture { data = new() }
            },
            {
                "12 00",
                new FBModels.Response { status = "", data = null! }
            },
            {
                "11 00 00 00 00 00 00 F8 7F",
                new OnlineEventsData.OnlineEventScore
                {
                    score = -0.0,
                    score2 = BitConverter.Int64BitsToDouble(0x7FF8L << 48),
                }
            },
            {
                "15 00 00 C0 3F",
                new PlayerSkillDataDB.Vector3 { y = 1.5f }
            },
            {
                "3A 00",
                new PlayerSkillDataDB.Shot { pocketFwd = new() }
            },
            {
                "10 05",
                new UserShotReviews.UserShotReview { userRating = 5 }
            },
            {
                "12 00",
                new MailMessages.Message { text = "" }
            },
            {
                "0A 01 61 11 00 00 00 00 00 00 F8 3F",
                new CurrencyExchange { currency = "a", amount = 1.5 }
            },
            {
                "2D 00 00 00 3F",
                new AdConfigModel { weight = 0.5f, minWeight = -0f }
            },
            {
                "0A 00",
                new InAppAdsModel { adConfig = [new()] }
            },
            {
                "52 00",
                new MessageAdConfigModel { title = "" }
            },
            {
                "10 " + MinusOne + "18 01",
                new InAppAdsLogModel { lastSuccessfullsuccessPollUnixTimestamp = -1, lastInterstitialClick = 1 }
            },
            {
                "0A 01 61",
                new Position { position_id = "a" }
            },
            {
                "",
                new Position { position_id = null! }
            },
            {
                "2A 00",
                new PlayerInfoStats { device = "" }
            },
            {
                "11 00 00 00 00 00 00 E0 3F",
                new Node { biasWeight = 0.5 }
            },
            {
                "25 00 00 00 3F",
                new ANNComitee.ANNData.ANNTrainingParameters { trainingSetPercentage = 0.5f }
            },
            {
                "22 00 28 01 41 00 00 00 00 00 00 00 40",
                new ANNComitee.ANNData
                {
                    trainingParams = new(),
                    hasConverged = true,
                    normalisationFactor = 2,
                }
            },
            {
                "0A 00 1A 00",
                new FBPlayerProfile { id = "", picture = new() }
            },
            {
                "08 01",
                new FBPlayerProfile.Picture.Data { is_silhouette = true }
            },
            // Enumerations by themselves
            { "08 00", HandednessSettings.RightHand },
            { "08 01", HandednessSettings.LeftHand },
            { "08 00", LootCratesModel.LootboxSpeedType.def },
            { "08 05", Node.ANNNodeType.Tanh },
            { "08 00", Sponsorship.Reward.Type.coins },
        };

    [Theory]
    [MemberData(nameof(Written))]
    public void A_message_is_written_as_its_known_bytes_and_read_back(string hex, object message)
    {
        string expected = Convert.ToHexString(Bytes(hex));
        Assert.Equal(expected, Hex(message));
        Assert.Equal(expected, Hex(Decode(message.GetType(), Bytes(hex))));
    }

    /// <summary>Bytes that other programs may write, and how this game writes the same message again.</summary>
    [Theory]
    // A list may mix packed values and single ones, in any order.
    [InlineData(typeof(Pool.StartTurnParams), "52 02 03 05", "50 03 50 05")]
    [InlineData(typeof(MultiplayerRooms.RoomInfo), "BA 05 03 03 01 02", "B8 05 03 B8 05 01 B8 05 02")]
    [InlineData(typeof(RecMatch.RecPlayerTurn), "72 02 01 02 70 03", "70 01 70 02 70 03")]
    [InlineData(typeof(RecMatch.RecPlayerTurn), "70 01 72 02 02 03", "70 01 70 02 70 03")]
    [InlineData(typeof(RecMatch.RecPlayerBreak), "12 06 70 01 72 02 02 03", "12 06 70 01 70 02 70 03")]
    [InlineData(typeof(Match3Stages.Stage), "22 02 01 02", "20 01 20 02")]
    [InlineData(
        typeof(Node),
        "09 00 00 00 00 00 00 F0 3F 0A 08 00 00 00 00 00 00 00 00",
        "09 00 00 00 00 00 00 F0 3F 09 00 00 00 00 00 00 00 00"
    )]
    [InlineData(
        typeof(Node),
        "0A 10 00 00 00 00 00 00 F0 3F 00 00 00 00 00 00 00 00",
        "09 00 00 00 00 00 00 F0 3F 09 00 00 00 00 00 00 00 00"
    )]
    // If a field is repeated, the last value counts. Repeated messages are merged, and lists grow.
    [InlineData(typeof(Match3Stages), "08 01 08 02", "08 02")]
    [InlineData(typeof(RecMatch.MatchConfig), "0A 04 18 01 20 02 0A 02 18 03", "0A 04 18 03 20 02")]
    [InlineData(typeof(Match3Stages), "12 02 10 01 08 03 12 02 10 02", "08 03 12 02 10 01 12 02 10 02")]
    // Some messages keep unknown fields, and write them after the known ones. The others drop them.
    [InlineData(typeof(CurrencyExchange), "18 05 0A 01 61", "0A 01 61 11 00 00 00 00 00 00 00 00 18 05")]
    [InlineData(typeof(Positions), "08 01 48 05 1A 01 61", "08 01 1A 01 61 48 05")]
    [InlineData(typeof(UserChallengeDetails), "0A 03 61 62 63 38 07", "0A 03 61 62 63 38 07")]
    [InlineData(typeof(CloudSyncInfo.CloudSyncFileInfo), "12 04 10 01 28 07", "12 04 10 01 28 07")]
    [InlineData(typeof(PlayerModel), "88 06 05 48 07", "48 07")]
    [InlineData(typeof(OnlineEventsData.OnlineEventData), "0A 01 61 45 00 00 00 00 4A 02 01 02", "0A 01 61")]
    [InlineData(typeof(Promotions), "0A 02 08 01", "0A 00")]
    [InlineData(typeof(AnalyticsDAO), "08 01 10 02", "")]
    [InlineData(typeof(AnalyticsDAO), "0B 13 08 01 14 0C", "")]
    [InlineData(typeof(PlayerInfoStats), "10 07 0A 01 61", "0A 01 61")]
    [InlineData(typeof(FBModels.Response), "28 01 12 00", "12 00 28 01")]
    [InlineData(typeof(FBPlayerProfile.Picture.Data), "3A 01 61 18 40", "08 00 18 40 3A 01 61")]
    // A float may be written as a double, and a double as a float.
    [InlineData(typeof(PlayerModel), "D9 04 00 00 00 00 00 00 E0 3F", "DD 04 00 00 00 3F")]
    [InlineData(typeof(PlayerModel), "95 06 00 00 00 3F", "91 06 00 00 00 00 00 00 E0 3F")]
    // Guarded amounts in another game's format are written again unchanged.
    [InlineData(typeof(PlayerModel), "EA 06 08 0A 01 61 15 01 02 03 04", "EA 06 08 0A 01 61 15 01 02 03 04")]
    [InlineData(typeof(PlayerModel), "9A 08 08 18 07 10 06 08 05 08 04", "9A 08 08 18 07 10 06 08 05 08 04")]
    public void Messages_written_by_other_programs_are_understood(Type type, string hex, string rewritten) =>
        Assert.Equal(Convert.ToHexString(Bytes(rewritten)), Hex(Decode(type, Bytes(hex))));

    [Theory]
    [InlineData(typeof(PlayerModel), "98 05 02", "PlayerModel.handedness")]
    [InlineData(typeof(PlayerModel), "08 02", "PlayerModel.shownTutorial")]
    [InlineData(typeof(PlayerModel), "0D 00 00 00 00", "PlayerModel.shownTutorial")]
    [InlineData(typeof(PlayerModel), "F8 04", "PlayerModel.canCloudSync")]
    [InlineData(typeof(PlayerModel), "DA 05 0A 08", "PlayerModel.playerCards")]
    [InlineData(typeof(Match3Stages), "12 02 20 03", "Match3Stages.Stage.forbittenBoosters")]
    [InlineData(typeof(Match3Stages), "12 04 22 02 01 03", "Match3Stages.Stage.forbittenBoosters")]
    [InlineData(typeof(Match3Stages), "10 01", "Match3Stages.stages")]
    [InlineData(typeof(Match3Stages), "00 01", "Match3Stages")]
    [InlineData(typeof(Match3Stages), "7A FF FF FF FF 7F", "Match3Stages")]
    [InlineData(typeof(Match3Stages), "08 FF FF FF FF FF FF FF FF FF FF 01", "Match3Stages.passedStages")]
    [InlineData(typeof(AdConfigModel), "10 FF FF FF FF FF FF FF FF FF 01", "AdConfigModel.linkType")]
    [InlineData(typeof(AdConfigModel), "10 02", "AdConfigModel.linkType")]
    [InlineData(typeof(Training), "08 02", "Training.trainingType")]
    [InlineData(typeof(LootCratesModel), "48 03", "LootCratesModel.speedType")]
    [InlineData(typeof(LootCratesModel.LootSpace), "40 02", "LootCratesModel.LootSpace.useServerTime")]
    [InlineData(typeof(Node), "18 06", "ANNNodeData.nodeType")]
    [InlineData(typeof(ANNComitee.ANNData), "28 02", "ANNComitee.ANNData.hasConverged")]
    [InlineData(typeof(FBPlayerProfile.Picture.Data), "08 02", "FBPlayerProfile.Picture.Data.is_silhouette")]
    [InlineData(typeof(UserChallengeLeaderboardResponse), "0A 03 0A 01 61", "userchallengeleaderboard.player_id")]
    [InlineData(typeof(HandednessSettings), "08 02", "HandednessSettings")]
    public void A_wrong_value_in_a_message_is_refused_with_the_name_of_its_field(Type type, string hex, string name)
    {
        InvalidMessageException error = Assert.ThrowsAny<InvalidMessageException>(() => Decode(type, Bytes(hex)));
        Assert.Contains(name, error.Message);
    }

    public static TheoryData<object> Unwritable() =>
        [
            new PlayerModel { handedness = (HandednessSettings)2 },
            new Sponsorship.Task { type = (Sponsorship.Task.Type)(-1) },
            new Match3Stages.Stage { forbittenBoosters = [(BoosterType)3] },
            new CollectableItemsModel.Deck { items = [null!] },
            new Match3Stages { stages = [null!] },
            (HandednessSettings)2,
        ];

    [Theory]
    [MemberData(nameof(Unwritable))]
    public void A_message_that_no_reader_would_accept_is_not_written(object message)
    {
        MemoryStream written = new();
        int key = ProtoSerializer.Instance.GetKeyImpl(message.GetType());
        Assert.ThrowsAny<Exception>(() => ProtoSerializer.Instance.Serialize(key, message, written));
        Assert.Equal(0, written.Length);
    }

    [Fact]
    public void Null_texts_and_lists_differ_from_empty_ones_where_the_message_format_allows()
    {
        Assert.Equal("", Read<RoomIntroMessage>("22 00").cueName);
        Assert.Null(Read<RoomIntroMessage>("").cueName);
        Assert.Equal("", Read<CloudSyncData>("").snapshotGUID);
        Assert.Null(Read<Match3Stages>(Hex(new Match3Stages { stages = [] })).stages);
        Assert.Equal(-1, Read<Pool.StartTurnParams>("").activePlayerServerId);
    }

    [Fact]
    public void Reading_into_an_existing_message_adds_to_it()
    {
        Match3Stages stages = new() { passedStages = 4, stages = [new()] };
        Assert.Same(stages, Read("12 00", stages));
        Assert.Equal(4, stages.passedStages);
        Assert.Equal(2, stages.stages.Count);
    }

    [Fact]
    public void A_guarded_amount_is_read_back_unchanged()
    {
        foreach (long amount in new[] { 0, -1, long.MaxValue, long.MinValue })
        {
            Assert.Equal(amount, Read<SecureLong>(Hex(new SecureLong { Value = amount })).Value);
        }

        Assert.Null(Read<SecureInt>("").Value);
        Assert.Null(Read<SecureLong>("08 05 10 06").Value);
    }

    [Fact]
    public void Groups_in_a_message_may_be_nested_a_hundred_deep_and_no_deeper()
    {
        string deep = string.Concat(Enumerable.Repeat("7B", 100)) + string.Concat(Enumerable.Repeat("7C", 100));
        Assert.Equal(deep, Hex(Read<Pid>(deep)));
        Assert.ThrowsAny<ProtoException>(() => Read<Pid>("7B" + deep + "7C"));
    }
}
