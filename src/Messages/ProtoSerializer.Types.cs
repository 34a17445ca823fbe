/*
 * Declares the protobuf-net model of the messages and gives each message type a number. The
 * attributes name the root types, from which the build reaches the types of their properties. The
 * array typesByKey leads from a key to a type, and the dictionary knownTypes, built from it once,
 * leads back from a type to its key. Attributes and array are separate lists: a new root message
 * needs an attribute and an entry at the end of the array, while a type reached through a property
 * needs only the entry.
 */
using ProtoBuf;
using ProtoBuf.Meta;

#pragma warning disable PBN9001 // compile-time models are new in the library

namespace ProtoModels;

// The messages that no other message has as a property. The build adds the types of properties by itself.
[ProtoModel]
[ProtoSerializable(typeof(FBModels.Response))]
[ProtoSerializable(typeof(ABTestData))]
[ProtoSerializable(typeof(ANNComitee))]
[ProtoSerializable(typeof(CareerDAO))]
[ProtoSerializable(typeof(CareerProgressDAO))]
[ProtoSerializable(typeof(CareerProgressDAO.SubStage.Score))]
[ProtoSerializable(typeof(CareerScoreDAO))]
[ProtoSerializable(typeof(CarrerDAO))]
[ProtoSerializable(typeof(CompetitionMessage))]
[ProtoSerializable(typeof(CurrencyExchange))]
[ProtoSerializable(typeof(EventLeads))]
[ProtoSerializable(typeof(FBLogin))]
[ProtoSerializable(typeof(FBPlayerProfile))]
[ProtoSerializable(typeof(FriendsProfiles))]
[ProtoSerializable(typeof(GameplayAchievementsDAO))]
[ProtoSerializable(typeof(InAppAdsLogModel))]
[ProtoSerializable(typeof(InAppAdsModel))]
[ProtoSerializable(typeof(InvitableFriends))]
[ProtoSerializable(typeof(Lead.SegmentedLeaderboard.RankRange.Prizes))]
[ProtoSerializable(typeof(LeaderboardUpdateResponse))]
[ProtoSerializable(typeof(LeagueDAO))]
[ProtoSerializable(typeof(LocalPlayerModel))]
[ProtoSerializable(typeof(MailMessages))]
[ProtoSerializable(typeof(MessageDetails))]
[ProtoSerializable(typeof(MessageList))]
[ProtoSerializable(typeof(OnlineChallengesDAO))]
[ProtoSerializable(typeof(OnlineEventMessageList))]
[ProtoSerializable(typeof(OnlineEventsData))]
[ProtoSerializable(typeof(OnlineEventsData.StageStats))]
[ProtoSerializable(typeof(OnlineEventsList))]
[ProtoSerializable(typeof(Pid))]
[ProtoSerializable(typeof(PlayedGamesTracker))]
[ProtoSerializable(typeof(PlayerInfoStats))]
[ProtoSerializable(typeof(PlayerPositions))]
[ProtoSerializable(typeof(PlayerSkillDataDB))]
[ProtoSerializable(typeof(PlayerTrainingStats.TrainingStage.TrainingTask))]
[ProtoSerializable(typeof(PoolGameTypeOnlineSerialization.PoolGameState))]
[ProtoSerializable(typeof(Positions))]
[ProtoSerializable(typeof(Promotions))]
[ProtoSerializable(typeof(ServerMessages))]
[ProtoSerializable(typeof(Snooker.InAppPromotionDAO))]
[ProtoSerializable(typeof(Snooker.InAppPromotionDB))]
[ProtoSerializable(typeof(Snooker.LocalStages))]
[ProtoSerializable(typeof(Snooker.MultiplayerRooms))]
[ProtoSerializable(typeof(Snooker.RoomIntroMessage))]
[ProtoSerializable(typeof(Snooker.State))]
[ProtoSerializable(typeof(Snooker.Vector2))]
[ProtoSerializable(typeof(StatusMessage))]
[ProtoSerializable(typeof(TournamentCareerDAO))]
[ProtoSerializable(typeof(TournamentDAO))]
[ProtoSerializable(typeof(TournamentScoreDAO))]
[ProtoSerializable(typeof(UpdateLeadResponse))]
[ProtoSerializable(typeof(UserChallengeDetails))]
[ProtoSerializable(typeof(UserChallengeLeaderboardResponse))]
[ProtoSerializable(typeof(UserChallengeList))]
[ProtoSerializable(typeof(UserShotReviews))]
[ProtoSerializable(typeof(WinningsDAO))]
public partial class ProtoSerializer : TypeModel
{
    /// <summary>All types of messages. A type's key is its index here, so add new types at the end.</summary>
    private static readonly Type[] typesByKey =
    [
        typeof(FBModels.Response), // 0
        typeof(ABTestData),
        typeof(ABTestData.TestData),
        typeof(AchivementDAO),
        typeof(AchivementsDAO),
        typeof(ActionLinkType),
        typeof(ActiveTraining),
        typeof(AdConfigModel),
        typeof(AdLogModel),
        typeof(AnalyticsDAO),
        typeof(ANNComitee), // 10
        typeof(ANNComitee.ANNData),
        typeof(ANNComitee.ANNData.ANNLayerData),
        typeof(ANNComitee.ANNData.ANNLayerData.ANNNodeData),
        typeof(ANNComitee.ANNData.ANNLayerData.ANNNodeData.ANNNodeType),
        typeof(ANNComitee.ANNData.ANNTrainingParameters),
        typeof(AppRateDAO),
        typeof(BoosterType),
        typeof(CareerDAO),
        typeof(CareerGroupDAO),
        typeof(CareerGroupStageDAO), // 20
        typeof(CareerProgressDAO),
        typeof(CareerProgressDAO.Stage),
        typeof(CareerProgressDAO.SubStage),
        typeof(CareerProgressDAO.SubStage.Score),
        typeof(CareerScoreDAO),
        typeof(CareerScoreDAO.ProgressForName),
        typeof(CareerScoreDAO.SectionData),
        typeof(CareerScoreDAO.SectionRoomData),
        typeof(CareerScoreDAO.StageChallenge),
        typeof(CareerScoreDAO.StageData), // 30
        typeof(CareerScoreDAO.StageScore),
        typeof(CareerScoreDAO.StageStats),
        typeof(CareerScoreDAO.VariantStages),
        typeof(CareerScoreDAO.VariantStages.Stage),
        typeof(CareerScoreDAO.VariantStages.StageOption),
        typeof(CarrerDAO),
        typeof(CarrerStageDAO),
        typeof(CharacterLookProperty),
        typeof(CitiesData),
        typeof(CitiesData.CityData), // 40
        typeof(CitiesData.CityPlayerData),
        typeof(CityBossesData),
        typeof(CityBossesData.CityBossData),
        typeof(CityBossesData.CityBossPlayerData),
        typeof(CloudSyncData),
        typeof(CloudSyncData.CloudSyncFile),
        typeof(CloudSyncInfo),
        typeof(CloudSyncInfo.CloudSyncFileInfo),
        typeof(CollectableItemsModel),
        typeof(CollectableItemsModel.ConsumableChalk), // 50
        typeof(CollectableItemsModel.ConsumableChalks),
        typeof(CollectableItemsModel.Deck),
        typeof(CollectableItemsModel.Item),
        typeof(CollectableItemsModel.TimeLimitedCard),
        typeof(CollectableItemsModel.TimeLimitedCards),
        typeof(CollectableItemsModel.VarietyItem),
        typeof(CollectableItemsModel.VarietyItems),
        typeof(CombinationLeads),
        typeof(CompetitionMessage),
        typeof(CurrencyExchange), // 60
        typeof(DecoratingRoom),
        typeof(DecoratingRooms),
        typeof(EventLeads),
        typeof(EventLog),
        typeof(EventLog.Event),
        typeof(ExperimentsData),
        typeof(ExperimentsData.ExperimentData),
        typeof(FBLogin),
        typeof(FBPlayerProfile),
        typeof(FBPlayerProfile.Picture), // 70
        typeof(FBPlayerProfile.Picture.Data),
        typeof(FriendsProfiles),
        typeof(FriendsProfiles.FriendProfileData),
        typeof(FriendsProfiles.FriendProfileData.Picture),
        typeof(FriendsProfiles.FriendProfileData.Picture.Data),
        typeof(GameplayAchievementDAO),
        typeof(GameplayAchievementsDAO),
        typeof(GameScoreDAO),
        typeof(HandednessSettings),
        typeof(InAppAdsLogModel), // 80
        typeof(InAppAdsModel),
        typeof(InAppPurchaseDAO),
        typeof(InvitableFriends),
        typeof(InvitableFriends.InvitableFriend),
        typeof(InvitableFriends.InvitableFriend.Picture),
        typeof(InvitableFriends.InvitableFriend.Picture.Data),
        typeof(Lead),
        typeof(Lead.Leaderboard),
        typeof(Lead.Leaderboard.Prize),
        typeof(Lead.Leaderboard.Ranking), // 90
        typeof(Lead.SegmentedLeaderboard),
        typeof(Lead.SegmentedLeaderboard.RankRange),
        typeof(Lead.SegmentedLeaderboard.RankRange.Prizes),
        typeof(LeaderboardUpdateResponse),
        typeof(LeagueDAO),
        typeof(LeagueMemberDAO),
        typeof(LocalPlayerModel),
        typeof(LootCratesModel),
        typeof(LootCratesModel.LootBoxProgress),
        typeof(LootCratesModel.LootboxSpeedType), // 100
        typeof(LootCratesModel.LootSpace),
        typeof(MailMessages),
        typeof(MailMessages.Message),
        typeof(Match3Stages),
        typeof(Match3Stages.Stage),
        typeof(MessageAdConfigModel),
        typeof(MessageDetails),
        typeof(MessageDetails.MessageAttachment),
        typeof(MessageDetails.MessageBody),
        typeof(MessageDetails.MessagePoint), // 110
        typeof(MessageList),
        typeof(MultiplayerRoomsData),
        typeof(MultiplayerRoomsData.MultiplayerRoomData),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship.Reward),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship.Reward.Type),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship.Task),
        typeof(MultiplayerRoomsData.MultiplayerRoomData.RoomSponsorship.Sponsorship.Task.Type),
        typeof(MultiplayerStats), // 120
        typeof(MultiplayerStats.Break),
        typeof(MultiplayerStats.GameStats),
        typeof(MultiplayerStats.RoomStats),
        typeof(OnlineChallengesDAO),
        typeof(OnlineChallengesDAO.StageData),
        typeof(OnlineEvent),
        typeof(OnlineEvent.ButtonList),
        typeof(OnlineEvent.DataPoint),
        typeof(OnlineEvent.EventMessage),
        typeof(OnlineEvent.InfoPanel), // 130
        typeof(OnlineEventMessageList),
        typeof(OnlineEventsData),
        typeof(OnlineEventsData.LikesData),
        typeof(OnlineEventsData.OnlineEventData),
        typeof(OnlineEventsData.OnlineEventScore),
        typeof(OnlineEventsData.StageStats),
        typeof(OnlineEventsList),
        typeof(OwnedItemDAO),
        typeof(OwnedItemsDAO),
        typeof(Pid), // 140
        typeof(PlayedGamesTracker),
        typeof(PlayedGamesTracker.PlayedGame),
        typeof(PlayerCards),
        typeof(PlayerCards.PlayerCard),
        typeof(PlayerCards.PlayerCardAttribute),
        typeof(PlayerInfoStats),
        typeof(PlayerModel),
        typeof(PlayerModel.GivenGiftsData),
        typeof(PlayerModel.PlayerProfileData),
        typeof(PlayerModel.UsageData), // 150
        typeof(PlayerPositions),
        typeof(PlayerPositions.PlayerPosition),
        typeof(PlayerPositions.PlayerPosition.LeadPosition),
        typeof(PlayerProgressScoreDAO),
        typeof(PlayerSkillDataDB),
        typeof(PlayerSkillDataDB.Shot),
        typeof(PlayerSkillDataDB.Vector3),
        typeof(PlayerTrainingStats),
        typeof(PlayerTrainingStats.TrainingStage),
        typeof(PlayerTrainingStats.TrainingStage.TrainingStatBonus), // 160
        typeof(PlayerTrainingStats.TrainingStage.TrainingTask),
        typeof(PoolGameTypeOnlineSerialization.BoardState),
        typeof(PoolGameTypeOnlineSerialization.BoardState.BallState),
        typeof(PoolGameTypeOnlineSerialization.Command),
        typeof(PoolGameTypeOnlineSerialization.GameScore),
        typeof(PoolGameTypeOnlineSerialization.GameScore.PlayerScore),
        typeof(PoolGameTypeOnlineSerialization.GameScore.PlayerShot),
        typeof(PoolGameTypeOnlineSerialization.GameScore.PottedBallDescriptor),
        typeof(PoolGameTypeOnlineSerialization.HitBallParams),
        typeof(PoolGameTypeOnlineSerialization.PoolGameState), // 170
        typeof(PoolGameTypeOnlineSerialization.Quaternion),
        typeof(PoolGameTypeOnlineSerialization.StartTurnParams),
        typeof(PoolGameTypeOnlineSerialization.TurnGameState),
        typeof(PoolGameTypeOnlineSerialization.Vector3),
        typeof(Position),
        typeof(Position.positionData),
        typeof(Position.PositionDataValue),
        typeof(Positions),
        typeof(Promotions),
        typeof(Promotions.Promotion), // 180
        typeof(RequestCache),
        typeof(RequestCache.Request),
        typeof(RequestsBackendStorage),
        typeof(RoomDecoration),
        typeof(RoomDecoration.Room),
        typeof(RoomDecoration.VariantGroup),
        typeof(RoomDecoration.VisualObject),
        typeof(ScoreDAO),
        typeof(SecureInt),
        typeof(SecureLong), // 190
        typeof(ServerMessages),
        typeof(ServerMessages.VxServerMessage),
        typeof(ServerMessages.VxServerMessage.Attachment),
        typeof(ServerMessages.VxServerMessage.Attachment.Params),
        typeof(ServerMessages.VxServerMessage.Sender),
        typeof(SideQuestsDAO),
        typeof(SideQuestsDAO.SideQuestData),
        typeof(SideQuestsDAO.StageData),
        typeof(SkillLevel),
        typeof(SkillType), // 200
        typeof(SnapshotSyncInfo),
        typeof(Snooker.AccessFilter),
        typeof(Snooker.BoardState),
        typeof(Snooker.BoardState.BallState),
        typeof(Snooker.Challenge),
        typeof(Snooker.Challenge.BallSetting),
        typeof(Snooker.Challenge.LevelItemDescription),
        typeof(Snooker.Challenge.TableState),
        typeof(Snooker.ConnectionDescription),
        typeof(Snooker.ConnectionDescription.ConnectionTry), // 210
        typeof(Snooker.GameStateCommand),
        typeof(Snooker.GameStateCommands),
        typeof(Snooker.VxPhyMotionParams),
        typeof(Snooker.VxPhyTransform),
        typeof(Snooker.HitBallParams),
        typeof(Snooker.HitInfo),
        typeof(Snooker.InAppPromotionDAO),
        typeof(Snooker.InAppPromotionDAO.ABBucket),
        typeof(Snooker.InAppPromotionDAO.PromotionPersistentObject),
        typeof(Snooker.InAppPromotionDB), // 220
        typeof(Snooker.InAppPromotionDB.FilterInfo),
        typeof(Snooker.InAppPromotionDB.FilterLists),
        typeof(Snooker.InAppPromotionDB.InAppObject),
        typeof(Snooker.InAppPromotionDB.InAppPromotion),
        typeof(Snooker.InAppPromotionDB.PromotionUISetting),
        typeof(Snooker.InAppPromotionDB.UIWidgetSetting),
        typeof(Snooker.InternalColor),
        typeof(Snooker.InternalVector2),
        typeof(Snooker.InternalVector3),
        typeof(Snooker.InternalVector4), // 230
        typeof(Snooker.LocalStages),
        typeof(Snooker.LocalStages.LocalScore),
        typeof(Snooker.LocalStages.LocalStage),
        typeof(Snooker.LockCondition),
        typeof(Snooker.MultiplayerRooms),
        typeof(Snooker.MultiplayerRooms.RoomFormats),
        typeof(Snooker.MultiplayerRooms.RoomFormats.RoomFormatRange),
        typeof(Snooker.MultiplayerRooms.RoomInfo),
        typeof(Snooker.MultiplayerRooms.UsernameRule),
        typeof(Snooker.PlayerBreak), // 240
        typeof(Snooker.PlayerBreak.PlayerTurn),
        typeof(Snooker.PlayerBreak.PlayerTurn.PottedBall),
        typeof(Snooker.RecMatch),
        typeof(Snooker.RecMatch.BallState),
        typeof(Snooker.RecMatch.ChangeAimAction),
        typeof(Snooker.RecMatch.ChangeCueAimAction),
        typeof(Snooker.RecMatch.ChangeCueBallPositionAction),
        typeof(Snooker.RecMatch.ChangeCueDirectionAction),
        typeof(Snooker.RecMatch.ChangeCueHitAction),
        typeof(Snooker.RecMatch.ChangeCueReboundAction), // 250
        typeof(Snooker.RecMatch.ChangeCueShowAction),
        typeof(Snooker.RecMatch.ChangeObjectReboundAction),
        typeof(Snooker.RecMatch.ChangePerspectiveCameraAction),
        typeof(Snooker.RecMatch.ChangePowerAction),
        typeof(Snooker.RecMatch.ChangeReboundShowAction),
        typeof(Snooker.RecMatch.ChangeSpinAction),
        typeof(Snooker.RecMatch.HitBallParams),
        typeof(Snooker.RecMatch.ManipulateCameraAction),
        typeof(Snooker.RecMatch.MatchConfig),
        typeof(Snooker.RecMatch.PlayerActions), // 260
        typeof(Snooker.RecMatch.PoolGameParams),
        typeof(Snooker.RecMatch.RecBall),
        typeof(Snooker.RecMatch.RecPlayerBreak),
        typeof(Snooker.RecMatch.RecPlayerConfig),
        typeof(Snooker.RecMatch.RecPlayerTurn),
        typeof(Snooker.RecMatch.TableConfig),
        typeof(Snooker.RecMatch.TableState),
        typeof(Snooker.RecMatch.WalkAroundTableAction),
        typeof(Snooker.RoomFormats),
        typeof(Snooker.RoomFormats.RoomFormatRange), // 270
        typeof(Snooker.RoomIntroMessage),
        typeof(Snooker.Score),
        typeof(Snooker.SpreadDefinition),
        typeof(Snooker.SpreadDefinition.FloatRange),
        typeof(Snooker.SpreadDefinition.LengthSpreadRange),
        typeof(Snooker.SpreadDefinition.RangedPoint),
        typeof(Snooker.SpreadDefinition.SpreadRangePoint),
        typeof(Snooker.StageChallengeSetup),
        typeof(Snooker.StageChallengeSetup.PlayerSkillBonus),
        typeof(Snooker.StageDefinition), // 280
        typeof(Snooker.StageDefinition.AIPlayerRef),
        typeof(Snooker.StageDefinition.GameParameters),
        typeof(Snooker.StageOpponent),
        typeof(Snooker.StartTurnParams),
        typeof(Snooker.State),
        typeof(Snooker.TaskProbability),
        typeof(Snooker.TimerInfo),
        typeof(Snooker.Vector2),
        typeof(Snooker.Vector3),
        typeof(Snooker.Vector4), // 290
        typeof(StatusMessage),
        typeof(TournamentCareerDAO),
        typeof(TournamentCareerDAO.ActiveSeasonInterval),
        typeof(TournamentCareerDAO.ActiveSeasonInterval.ActiveEvent),
        typeof(TournamentCareerDAO.GenericEventStats),
        typeof(TournamentCareerDAO.NamedEventPerformance),
        typeof(TournamentDAO),
        typeof(TournamentScoreDAO),
        typeof(Training),
        typeof(TrainingType), // 300
        typeof(UpdateLeadResponse),
        typeof(UpdateLeadResponse.LeaderboardUpdate),
        typeof(UpdateLeadResponse.LeaderboardUpdate.Prize),
        typeof(UpdateLeadResponse.LeaderboardUpdate.Ranking),
        typeof(UsedItemDAO),
        typeof(UsedItemProperty),
        typeof(UserChallengeDetails),
        typeof(UserChallengeDetails.PlayerInfo),
        typeof(UserChallengeDetails.UserChallengeBody),
        typeof(UserChallengeDetails.userchallengeleaderboard), // 310
        typeof(userchallengeleaderboard),
        typeof(UserChallengeLeaderboardResponse),
        typeof(UserChallengeList),
        typeof(UserShotReviews),
        typeof(UserShotReviews.UserShotReview),
        typeof(WinningsDAO),
    ];

    // Turns the array round: BoosterType is at index 17, so its key is 17, and a type inserted
    // before it would make that 18. Static fields are initialized in the order of the text, so
    // this must stay below typesByKey and in the same file; above it, the array would still be
    // null and the class would fail to load. A type listed twice makes ToDictionary throw, with
    // the same result. Types are compared, not names, so the BoardState classes of two namespaces,
    // or the nested and the outer userchallengeleaderboard, get separate keys.
    private static readonly Dictionary<Type, int> knownTypes = typesByKey
        .Select((type, key) => (type, key))
        .ToDictionary(entry => entry.type, entry => entry.key);
}
