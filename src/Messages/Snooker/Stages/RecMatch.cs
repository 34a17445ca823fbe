/*
 * Stores a match as a tree: the root has the configuration and the breaks, a break has turns, and
 * a turn has the table at its start, the aiming actions and the strike. Breaks and turns keep the
 * order in which they were added, but actions are split into one list per kind, so their order
 * across kinds survives only in timeOfAction. The action classes repeat fields 1 and 2 and put
 * their own values at 201 and up. Nothing here records or replays; protobuf-net carries the data
 * and matches fields by number.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The recording of a match, down to each move of the cue.</summary>
[ProtoContract]
public sealed class RecMatch : Extensible
{
    [ProtoMember(1)]
    public MatchConfig? matchConfig { get; set; }

    [ProtoMember(2)]
    public TableConfig? tableConfig { get; set; }

    /// <summary>
    /// Only a stored figure. Two actions closer together than this can still be added to the lists
    /// and are kept.
    /// </summary>
    [ProtoMember(3)]
    public float minTimeBetweenActionRecord { get; set; }

    /// <summary>
    /// activePlayer and playerId are bare integers that no code here ties to a place in this list,
    /// so keep its order when changing a recording.
    /// </summary>
    [ProtoMember(4)]
    public List<RecPlayerConfig> playersConfig { get; } = [];

    /// <summary>
    /// To visit all turns, go through the breaks and then through playerTurns in each. Breaks of
    /// three turns and one turn make four turns.
    /// </summary>
    [ProtoMember(5)]
    public List<RecPlayerBreak> playerBreaks { get; } = [];

    /// <summary>
    /// Single precision, so large times lose detail: above 16777216 not even all whole numbers can
    /// be held.
    /// </summary>
    [ProtoMember(6)]
    public float matchStartTime { get; set; }

    /// <summary>
    /// Shares its type with the leaderboard messages, so a change to Ranking also affects how saved
    /// recordings are read.
    /// </summary>
    [ProtoMember(7)]
    public Lead.Leaderboard.Ranking? playerRanking { get; set; }

    [ProtoMember(8), DefaultValue("")]
    public string playerRankName { get; set; } = "";

    /// <summary>
    /// Setting this does not empty anything. If playerActions is present in a turn, it is still
    /// written.
    /// </summary>
    [ProtoMember(9)]
    public bool skipActions { get; set; }

    /// <summary>The position of one ball.</summary>
    [ProtoContract]
    public sealed class BallState : Extensible
    {
        /// <summary>
        /// Must be set to true for a ball in play, because a missing field reads as false even when
        /// a transform is present.
        /// </summary>
        [ProtoMember(1)]
        public bool isInGame { get; set; }

        /// <summary>
        /// Carried in the entry, so a ball need not have the same place in ballStates as in
        /// ballsOnTable. Index 0 is omitted and reads back as 0.
        /// </summary>
        [ProtoMember(2)]
        public int ballIndex { get; set; }

        [ProtoMember(3)]
        public VxPhyTransform? transform { get; set; }
    }

    /// <summary>The aim was turned.</summary>
    [ProtoContract]
    public sealed class ChangeAimAction : Extensible
    {
        /// <summary>
        /// The action classes have this field in common but no base class or interface, so code
        /// that sorts mixed actions must read it type by type.
        /// </summary>
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        /// <summary>
        /// A missing field reads as false, that is, as a change. Setting it to true clears nothing,
        /// and values at 201 and up are still written if set.
        /// </summary>
        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// The field key is 201 * 8 + 5 = 1613, which takes two bytes, and the float takes four, so
        /// an angle costs six bytes. An angle of 0 is left out, yet the action stays in its list
        /// and reads back as 0.
        /// </summary>
        [ProtoMember(201)]
        public float aimAngle { get; set; }
    }

    /// <summary>The cue was aimed again.</summary>
    [ProtoContract]
    public sealed class ChangeCueAimAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// Has the name and number of the field in ChangeAimAction but another type. This works
        /// because numbers count only within their own message, so the list an action came from
        /// decides how its bytes are read.
        /// </summary>
        [ProtoMember(201)]
        public InternalVector4? aimAngle { get; set; }

        [ProtoMember(202)]
        public InternalVector3? aimPosition { get; set; }
    }

    /// <summary>The cue ball was moved.</summary>
    [ProtoContract]
    public sealed class ChangeCueBallPositionAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        [ProtoMember(201)]
        public InternalVector4? rotation { get; set; }

        /// <summary>
        /// Set apart from rotation, and either may be null, so a reader should check both.
        /// </summary>
        [ProtoMember(202)]
        public InternalVector3? position { get; set; }
    }

    /// <summary>The line of the cue's direction changed.</summary>
    [ProtoContract]
    public sealed class ChangeCueDirectionAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// The line is kept as two end points, so its length is stored as well as its direction:
        /// from (0,0,0) to (0,0,2) it is 2 long. Both ends are needed to draw it, and either can be
        /// null.
        /// </summary>
        [ProtoMember(201)]
        public InternalVector3? worldStart { get; set; }

        [ProtoMember(202)]
        public InternalVector3? worldEnd { get; set; }
    }

    /// <summary>The point that the cue ball will hit changed.</summary>
    [ProtoContract]
    public sealed class ChangeCueHitAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        [ProtoMember(201)]
        public InternalVector3? position { get; set; }
    }

    /// <summary>The line of the cue ball's rebound changed.</summary>
    [ProtoContract]
    public sealed class ChangeCueReboundAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// The layout matches ChangeCueDirectionAction and ChangeObjectReboundAction. Nothing
        /// inside the bytes names the kind; only the list's field number in PlayerActions does, so
        /// those numbers must not be swapped.
        /// </summary>
        [ProtoMember(201)]
        public InternalVector3? worldStart { get; set; }

        [ProtoMember(202)]
        public InternalVector3? worldEnd { get; set; }
    }

    /// <summary>The cue was shown or hidden.</summary>
    [ProtoContract]
    public sealed class ChangeCueShowAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// False is not written. Hiding the cue at 2.5 is stored as an action with just its time,
        /// and the presence of that action is what carries the event.
        /// </summary>
        [ProtoMember(201)]
        public bool showCue { get; set; }
    }

    /// <summary>The line of the object ball's rebound changed.</summary>
    [ProtoContract]
    public sealed class ChangeObjectReboundAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        [ProtoMember(201)]
        public InternalVector3? worldStart { get; set; }

        [ProtoMember(202)]
        public InternalVector3? worldEnd { get; set; }
    }

    /// <summary>The camera was moved.</summary>
    [ProtoContract]
    public sealed class ChangePerspectiveCameraAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        [ProtoMember(201)]
        public InternalVector4? rotation { get; set; }

        [ProtoMember(202)]
        public InternalVector3? position { get; set; }

        /// <summary>
        /// A missing value reads as 0 and not as unchanged, so a writer has to fill it in even when
        /// only the position moved.
        /// </summary>
        [ProtoMember(203)]
        public float fov { get; set; }
    }

    /// <summary>The power of the shot changed.</summary>
    [ProtoContract]
    public sealed class ChangePowerAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// Not copied to HitBallParams.normPower, which is recorded on its own.
        /// </summary>
        [ProtoMember(201)]
        public float power { get; set; }
    }

    /// <summary>The helping lines were shown or hidden.</summary>
    [ProtoContract]
    public sealed class ChangeReboundShowAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// The four switches form a full state, not a difference from the last one. To turn one off
        /// and leave three on, the action must repeat the three as true, since missing ones read as
        /// false.
        /// </summary>
        [ProtoMember(201)]
        public bool cueReboundShow { get; set; }

        [ProtoMember(202)]
        public bool objectReboundShow { get; set; }

        [ProtoMember(203)]
        public bool directionContainerShow { get; set; }

        [ProtoMember(204)]
        public bool directionSpriteShow { get; set; }
    }

    /// <summary>The spin changed.</summary>
    [ProtoContract]
    public sealed class ChangeSpinAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// Another type than HitBallParams.spin, which is an InternalVector3, so the spin chosen
        /// while aiming and the spin at the strike are not interchangeable messages.
        /// </summary>
        [ProtoMember(201)]
        public InternalVector2? spin { get; set; }

        [ProtoMember(202)]
        public float horizontalAngle { get; set; }
    }

    /// <summary>How the cue ball was struck.</summary>
    [ProtoContract]
    public sealed class HitBallParams : Extensible
    {
        [ProtoMember(1)]
        public float hitBallTime { get; set; }

        [ProtoMember(2)]
        public VxPhyTransform? cuePosition { get; set; }

        [ProtoMember(3)]
        public VxPhyMotionParams? cueMotion { get; set; }

        [ProtoMember(4)]
        public bool useIntegrateSym { get; set; }

        /// <summary>
        /// Stored with the strike and not once per match, as is integrateDeltaTime, so two shots in
        /// one recording may have different steps.
        /// </summary>
        [ProtoMember(5)]
        public float symDeltaTime { get; set; }

        [ProtoMember(6)]
        public float integrateDeltaTime { get; set; }

        [ProtoMember(7)]
        public float angle { get; set; }

        [ProtoMember(8)]
        public float normPower { get; set; }

        [ProtoMember(9)]
        public InternalVector3? spin { get; set; }

        [ProtoMember(10)]
        public float verticalAngle { get; set; }
    }

    /// <summary>A camera was chosen or shifted.</summary>
    [ProtoContract]
    public sealed class ManipulateCameraAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        /// <summary>
        /// Zero is the default, so an action that only shifts the offsets still reads as camera 0
        /// unless the current index is repeated in it.
        /// </summary>
        [ProtoMember(201)]
        public int cameraIndex { get; set; }

        [ProtoMember(202)]
        public float yOffset { get; set; }

        [ProtoMember(203)]
        public float y2Offset { get; set; }
    }

    /// <summary>The rules of the match, and its event.</summary>
    [ProtoContract]
    public sealed class MatchConfig : Extensible
    {
        /// <summary>
        /// Reached through matchConfig, and either may be null, so check both levels before reading
        /// the rules.
        /// </summary>
        [ProtoMember(1)]
        public PoolGameParams? gameParams { get; set; }

        [ProtoMember(2), DefaultValue("")]
        public string eventId { get; set; } = "";
    }

    /// <summary>All actions of a player in a turn before the shot.</summary>
    [ProtoContract]
    public sealed class PlayerActions : Extensible
    {
        /// <summary>
        /// To rebuild one timeline, merge the lists of this class by timeOfAction. Aim at 1.2,
        /// power at 1.5 and aim at 1.9 are stored as aims 1.2 and 1.9 and a power at 1.5. For equal
        /// times in different lists, the original order is not recorded.
        /// </summary>
        [ProtoMember(1)]
        public List<ChangeAimAction> changeAimActions { get; } = [];

        /// <summary>
        /// A list in spite of its singular name, as is walkAroundTableAction.
        /// </summary>
        [ProtoMember(2)]
        public List<ChangeSpinAction> changeSpinAction { get; } = [];

        [ProtoMember(3)]
        public List<ChangePowerAction> changePowerActions { get; } = [];

        [ProtoMember(4)]
        public List<ManipulateCameraAction> manipulateCameraActions { get; } = [];

        [ProtoMember(5)]
        public List<WalkAroundTableAction> walkAroundTableAction { get; } = [];

        [ProtoMember(6)]
        public List<ChangeCueAimAction> changeCueAimActions { get; } = [];

        [ProtoMember(7)]
        public List<ChangeCueHitAction> changeCueHitActions { get; } = [];

        [ProtoMember(8)]
        public List<ChangeCueShowAction> changeCueShowActions { get; } = [];

        [ProtoMember(9)]
        public List<ChangePerspectiveCameraAction> changePerspectiveCameraActions { get; } = [];

        [ProtoMember(10)]
        public List<ChangeCueBallPositionAction> changeCueBallPositionActions { get; } = [];

        [ProtoMember(11)]
        public List<ChangeObjectReboundAction> changeObjectReboundActions { get; } = [];

        [ProtoMember(12)]
        public List<ChangeCueReboundAction> changeCueReboundActions { get; } = [];

        [ProtoMember(13)]
        public List<ChangeCueDirectionAction> changeCueDirectionActions { get; } = [];

        /// <summary>
        /// A new kind of action needs its own class and a list here with an unused number. Code
        /// that merges the lists must be extended too, and a reader that lacks the new list keeps
        /// its bytes through Extensible without acting on them.
        /// </summary>
        [ProtoMember(14)]
        public List<ChangeReboundShowAction> changeReboundShowActions { get; } = [];
    }

    /// <summary>The table, format and rules of a game.</summary>
    [ProtoContract]
    public sealed class PoolGameParams : Extensible
    {
        /// <summary>
        /// Numbers 1, 2, 5 and 17 are not declared in this class. Data that has them is kept as
        /// extension data, so giving one of them to a new member would make such data load into it.
        /// </summary>
        [ProtoMember(3)]
        public int tableConfigIndex { get; set; }

        [ProtoMember(4)]
        public int stageType { get; set; }

        [ProtoMember(6)]
        public int format { get; set; }

        [ProtoMember(7)]
        public int matchType { get; set; }

        [ProtoMember(8)]
        public int matchRules { get; set; }

        [ProtoMember(9)]
        public int rulesName { get; set; }

        [ProtoMember(10)]
        public bool useStateMatch { get; set; }

        [ProtoMember(11)]
        public int numBalls { get; set; }

        [ProtoMember(12)]
        public int redsConfiguration { get; set; }

        [ProtoMember(13)]
        public int numLines { get; set; }

        [ProtoMember(14)]
        public int startingPlayer { get; set; }

        [ProtoMember(15), DefaultValue("")]
        public string player1Name { get; set; } = "";

        [ProtoMember(16), DefaultValue("")]
        public string player2Name { get; set; } = "";

        [ProtoMember(18)]
        public int player1Flag { get; set; }

        [ProtoMember(19)]
        public int player2Flag { get; set; }

        [ProtoMember(20)]
        public int arenaIndex { get; set; }

        [ProtoMember(21)]
        public bool isEliteMode { get; set; }

        [ProtoMember(22)]
        public int aimingLineType { get; set; }

        [ProtoMember(23)]
        public float aimingPressure { get; set; }

        [ProtoMember(24)]
        public float aimLengthMult { get; set; }

        [ProtoMember(25)]
        public bool canUseTopView { get; set; }

        [ProtoMember(26)]
        public float topViewDistanceMult { get; set; }

        [ProtoMember(27)]
        public bool canUseShear { get; set; }

        [ProtoMember(28)]
        public bool dissablePowerLines { get; set; }

        [ProtoMember(29)]
        public int controlsIndex { get; set; }

        [ProtoMember(30)]
        public float ballLineLengthMultInSnooker { get; set; }

        /// <summary>
        /// Has no flag beside it, unlike ballScale in Challenge, so 0 and not given are the same
        /// here.
        /// </summary>
        [ProtoMember(31)]
        public float ballScaleOverride { get; set; }

        [ProtoMember(32)]
        public bool useRoomLook { get; set; }

        [ProtoMember(33), DefaultValue("")]
        public string roomLookName { get; set; } = "";
    }

    /// <summary>A ball, by its kind and number.</summary>
    [ProtoContract]
    public sealed class RecBall : Extensible
    {
        [ProtoMember(1)]
        public int ballType { get; set; }

        /// <summary>
        /// Index 0 is omitted when written, so a first ball and an unset index look alike.
        /// </summary>
        [ProtoMember(2)]
        public int index { get; set; }
    }

    /// <summary>The turns that one player had in a row.</summary>
    [ProtoContract]
    public sealed class RecPlayerBreak : Extensible
    {
        [ProtoMember(1)]
        public int activePlayer { get; set; }

        /// <summary>
        /// Order of adding is order of play for a reader, as no turn number is stored.
        /// </summary>
        [ProtoMember(2)]
        public List<RecPlayerTurn> playerTurns { get; } = [];
    }

    /// <summary>A player in the replay.</summary>
    [ProtoContract]
    public sealed class RecPlayerConfig : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2)]
        public int flag { get; set; }

        [ProtoMember(3), DefaultValue("")]
        public string avatarUrl { get; set; } = "";

        [ProtoMember(4), DefaultValue("")]
        public string avatarSprite { get; set; } = "";

        [ProtoMember(5)]
        public int usedCueIndex { get; set; }
    }

    /// <summary>One turn: the table before it, the aiming and the shot.</summary>
    [ProtoContract]
    public sealed class RecPlayerTurn : Extensible
    {
        [ProtoMember(1)]
        public float startTurnTime { get; set; }

        /// <summary>
        /// Binds to RecMatch.TableState, not to the type of that name in Challenge. It is a
        /// snapshot of its own and not a difference from the turn before, so editing one turn does
        /// not carry over to the next.
        /// </summary>
        [ProtoMember(2)]
        public TableState? startState { get; set; }

        [ProtoMember(3)]
        public int endTurnReason { get; set; }

        [ProtoMember(4)]
        public float maxTimeAllowedForTurn { get; set; }

        /// <summary>
        /// May be null, as a turn can be stored without a strike. Check before reading the shot.
        /// </summary>
        [ProtoMember(5)]
        public HitBallParams? hitBallParams { get; set; }

        [ProtoMember(6)]
        public PlayerActions? playerActions { get; set; }

        /// <summary>
        /// The length of a turn is not stored and has to be taken as end minus start: 12.5 to 30
        /// gives 17.5. An end that was not set reads as 0 and would make the result negative.
        /// </summary>
        [ProtoMember(7)]
        public float endTurnTime { get; set; }

        [ProtoMember(8)]
        public bool isReplay { get; set; }

        [ProtoMember(9), DefaultValue("")]
        public string shotDifficulty { get; set; } = "";

        [ProtoMember(10)]
        public int ballType { get; set; }

        [ProtoMember(11)]
        public int pocketType { get; set; }

        [ProtoMember(12)]
        public int ballCount { get; set; }

        [ProtoMember(13)]
        public float timeToPot { get; set; }

        /// <summary>
        /// Zeros within a list are written, unlike a zero in a single field, so 0, 3, 0 comes back
        /// as three entries. ballCount is not computed from this list.
        /// </summary>
        [ProtoMember(14)]
        public List<int> potBallTypes { get; } = [];

        /// <summary>
        /// Held apart from activePlayer of the enclosing break, and no code here makes the two
        /// agree.
        /// </summary>
        [ProtoMember(15)]
        public int playerId { get; set; }
    }

    /// <summary>The table, and the balls on it.</summary>
    [ProtoContract]
    public sealed class TableConfig : Extensible
    {
        /// <summary>
        /// PoolGameParams has a tableConfigIndex as well. They are separate fields, so a change to
        /// one must be made to the other if they are to match.
        /// </summary>
        [ProtoMember(1)]
        public int usedTableConfigIndex { get; set; }

        [ProtoMember(2)]
        public List<RecBall> ballsOnTable { get; } = [];
    }

    /// <summary>The positions of all balls.</summary>
    [ProtoContract]
    public sealed class TableState : Extensible
    {
        /// <summary>
        /// An empty list writes nothing, but the state object is still written, so a table without
        /// balls differs from a null startState.
        /// </summary>
        [ProtoMember(1)]
        public List<BallState> ballStates { get; } = [];
    }

    /// <summary>The player walked round the table.</summary>
    [ProtoContract]
    public sealed class WalkAroundTableAction : Extensible
    {
        [ProtoMember(1)]
        public float timeOfAction { get; set; }

        [ProtoMember(2)]
        public bool didNotChange { get; set; }

        [ProtoMember(201)]
        public bool isWalking { get; set; }

        [ProtoMember(202)]
        public float cameraAimAngle { get; set; }

        /// <summary>
        /// Null and a zero offset stay distinct, because a set object is written even if its values
        /// are zero. cameraAimAngle cannot show this difference.
        /// </summary>
        [ProtoMember(203)]
        public InternalVector2? lookOffset { get; set; }
    }
}
