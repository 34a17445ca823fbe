/*
 * Describes one table to play as a protobuf-net message: the root holds rules, limits, aiming help
 * and overrides, and the nested types hold balls, props and table states with a shot. It only
 * stores values. Setters check nothing and change no other field, so a writer must set a flag and
 * the value it goes with together. Fields travel by ProtoMember number, so a member can be renamed
 * but must keep its number and type. Numbers that the class does not know are kept by Extensible
 * and written out again.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A table set up to be solved, with its rules.</summary>
[ProtoContract]
public sealed class Challenge : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string name { get; set; } = "";

    [ProtoMember(2)]
    public int numCueBalls { get; set; }

    [ProtoMember(3)]
    public int challengeType { get; set; }

    [ProtoMember(4)]
    public int rulesName { get; set; }

    [ProtoMember(5)]
    public int nominateBallType { get; set; }

    [ProtoMember(6)]
    public bool useMinScore { get; set; }

    [ProtoMember(7)]
    public int minScore { get; set; }

    [ProtoMember(8)]
    public int player1StartScore { get; set; }

    [ProtoMember(9)]
    public int player2StartScore { get; set; }

    [ProtoMember(10)]
    public int minShotsTillRewind { get; set; }

    [ProtoMember(11)]
    public int numRewinds { get; set; }

    [ProtoMember(12)]
    public bool canUseFreeWhenPassed { get; set; }

    [ProtoMember(13)]
    public bool adjustFirstAimToFirstState { get; set; }

    [ProtoMember(14)]
    public bool adjustFirstAimToBall { get; set; }

    /// <summary>
    /// Zero is not written, so ball 0 and an unset index read back alike, and a reader needs
    /// adjustFirstAimToBall to tell them apart.
    /// </summary>
    [ProtoMember(15)]
    public int firstAimBallIndex { get; set; }

    /// <summary>
    /// There is no setter because protobuf-net adds what it reads to the existing list. An absent
    /// field therefore gives an empty list, not null, and merging a message with three entries into
    /// an object that has two gives five.
    /// </summary>
    [ProtoMember(16)]
    public List<StageOpponent> leadOpponents { get; } = [];

    [ProtoMember(17)]
    public List<StageChallengeSetup> challenges { get; } = [];

    [ProtoMember(18)]
    public bool useOriginalPositionForColors { get; set; }

    [ProtoMember(19)]
    public bool useTimeout { get; set; }

    /// <summary>
    /// Separate from totalChallengeTimeInSeconds, with a flag of its own. A limit of 30 needs both
    /// useTimeout set to true and 30 here, since neither setter touches the other field.
    /// </summary>
    [ProtoMember(20)]
    public float timeoutSeconds { get; set; }

    [ProtoMember(21)]
    public float aimLengthMult { get; set; }

    [ProtoMember(22)]
    public bool disableVisualisePower { get; set; }

    [ProtoMember(23)]
    public bool useRoom { get; set; }

    [ProtoMember(24)]
    public int roomType { get; set; }

    [ProtoMember(25)]
    public bool useSpread { get; set; }

    /// <summary>
    /// Null is left out and reads back as null, while an object is written even when its own values
    /// are all zero. useSpread can be true with null here, so check both.
    /// </summary>
    [ProtoMember(26)]
    public SpreadDefinition? spread { get; set; }

    [ProtoMember(27)]
    public float minSpeed { get; set; }

    [ProtoMember(28)]
    public float maxSpeed { get; set; }

    [ProtoMember(29)]
    public int tableConfigIndex { get; set; }

    [ProtoMember(30)]
    public bool useBaseState { get; set; }

    [ProtoMember(31), DefaultValue("")]
    public string spinText { get; set; } = "";

    [ProtoMember(32)]
    public int shotsTillSpinDisappear { get; set; }

    [ProtoMember(33)]
    public InternalVector3? spinSetting { get; set; }

    [ProtoMember(34), DefaultValue("")]
    public string challengeName { get; set; } = "";

    [ProtoMember(35), DefaultValue("")]
    public string introDescription { get; set; } = "";

    [ProtoMember(36), DefaultValue("")]
    public string introExplanation { get; set; } = "";

    [ProtoMember(37)]
    public bool useCoachDialog { get; set; }

    [ProtoMember(38)]
    public bool skipFirstPart { get; set; }

    [ProtoMember(39)]
    public bool skipSecondPart { get; set; }

    [ProtoMember(40), DefaultValue("")]
    public string playingAgainstPlayer { get; set; } = "";

    [ProtoMember(41)]
    public BallSetting? cueBall { get; set; }

    /// <summary>
    /// The cue ball has its own field, cueBall, so code that needs the full set has to read both.
    /// </summary>
    [ProtoMember(42)]
    public List<BallSetting> balls { get; } = [];

    /// <summary>
    /// The name binds to the nested Challenge.TableState, which has a cue ball, balls and a shot.
    /// RecMatch nests another TableState, made of ball transforms, and the two are different
    /// messages.
    /// </summary>
    [ProtoMember(43)]
    public List<TableState> tableStates { get; } = [];

    [ProtoMember(44)]
    public int aimingType { get; set; }

    [ProtoMember(45)]
    public float aimingPressure { get; set; }

    [ProtoMember(46)]
    public int creationVersion { get; set; }

    [ProtoMember(47)]
    public int energyRequired { get; set; }

    [ProtoMember(48)]
    public int arenaIndex { get; set; }

    [ProtoMember(49)]
    public int rewindCost { get; set; }

    [ProtoMember(50)]
    public int nominationType { get; set; }

    [ProtoMember(51), DefaultValue("")]
    public string cueNameOverride { get; set; } = "";

    /// <summary>
    /// No flag goes with this number, so level 0 and no level given look the same after reading.
    /// </summary>
    [ProtoMember(52)]
    public int cueLevelOverride { get; set; }

    [ProtoMember(53)]
    public bool isBallScaleOverriden { get; set; }

    /// <summary>
    /// A missing scale reads as 0, not 1, so look at isBallScaleOverriden before using it.
    /// </summary>
    [ProtoMember(54)]
    public float ballScale { get; set; }

    [ProtoMember(55)]
    public bool alwaysShowIntro { get; set; }

    [ProtoMember(56)]
    public bool isFirstShotBreakShot { get; set; }

    [ProtoMember(57)]
    public bool shouldOverrideTablePhysics { get; set; }

    [ProtoMember(58)]
    public int tablePhysicsIndex { get; set; }

    /// <summary>
    /// Its switch is shouldOverridePlayerType, and controlsIndex has shouldOverrideControlsIndex.
    /// The two pairs are independent, so one can be on without the other.
    /// </summary>
    [ProtoMember(59)]
    public int playerType { get; set; }

    [ProtoMember(60)]
    public int controlsIndex { get; set; }

    [ProtoMember(61)]
    public bool shouldOverridePlayerType { get; set; }

    [ProtoMember(62)]
    public bool shouldOverrideControlsIndex { get; set; }

    [ProtoMember(63)]
    public bool shouldRandomizeRotations { get; set; }

    /// <summary>
    /// A seed of 0 is not written, so only shouldRandomizeRotations shows whether 0 was meant as a
    /// seed.
    /// </summary>
    [ProtoMember(64)]
    public int randomSeedForRotations { get; set; }

    [ProtoMember(65)]
    public List<LevelItemDescription> props { get; } = [];

    [ProtoMember(66)]
    public bool adjustSelectedBallToFirstSelected { get; set; }

    [ProtoMember(67)]
    public int firstSelectedBallIndex { get; set; }

    /// <summary>
    /// Keep the initializer equal to DefaultValue. protobuf-net omits a value of 1 and writes 0, so
    /// a missing field must start as 1. With the initializer gone, a saved 1 would come back as 0.
    /// aimLengthMult has no such default and reads as 0 when absent.
    /// </summary>
    [ProtoMember(68), DefaultValue(1.0f)]
    public float topAimLengthMult { get; set; } = 1.0f;

    [ProtoMember(69)]
    public float minAimLineLength { get; set; }

    [ProtoMember(70)]
    public float addAimLineLength { get; set; }

    [ProtoMember(71)]
    public float addAimLineLengthTop { get; set; }

    [ProtoMember(72)]
    public bool useTotalChallengeTimeout { get; set; }

    [ProtoMember(73)]
    public float totalChallengeTimeInSeconds { get; set; }

    [ProtoMember(74), DefaultValue("")]
    public string cameraBehaviourDBOverride { get; set; } = "";

    /// <summary>A ball's kind and position at the start.</summary>
    [ProtoContract]
    public sealed class BallSetting : Extensible
    {
        [ProtoMember(1)]
        public InternalVector3? position { get; set; }

        [ProtoMember(2)]
        public int type { get; set; }

        [ProtoMember(3)]
        public bool isScaleSet { get; set; }

        /// <summary>
        /// Reads as 0 when absent, and isScaleSet is what marks a real value.
        /// </summary>
        [ProtoMember(4)]
        public float scale { get; set; }
    }

    /// <summary>Something that stands on the table.</summary>
    [ProtoContract]
    public sealed class LevelItemDescription : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2)]
        public InternalVector3? position { get; set; }

        [ProtoMember(3)]
        public InternalVector3? rotation { get; set; }

        /// <summary>
        /// An object instead of a float with a flag, so null itself says that no scale was given.
        /// </summary>
        [ProtoMember(4)]
        public InternalVector3? scale { get; set; }

        [ProtoMember(5)]
        public int type { get; set; }
    }

    /// <summary>The balls on the table, and a shot at them.</summary>
    [ProtoContract]
    public sealed class TableState : Extensible
    {
        /// <summary>
        /// Shares BallSetting with the root, so a change to that type also changes how stored
        /// states are read.
        /// </summary>
        [ProtoMember(1)]
        public BallSetting? cueBall { get; set; }

        [ProtoMember(2)]
        public List<BallSetting> balls { get; } = [];

        [ProtoMember(3)]
        public InternalVector3? velocityDirection { get; set; }

        [ProtoMember(4)]
        public float power { get; set; }

        [ProtoMember(5)]
        public InternalVector2? spin { get; set; }

        [ProtoMember(6)]
        public float spinMult { get; set; }

        /// <summary>
        /// Held beside velocityDirection and power, and not computed from them. Changing the power
        /// leaves this vector as it was.
        /// </summary>
        [ProtoMember(7)]
        public InternalVector3? velocity { get; set; }

        [ProtoMember(8)]
        public InternalVector3? angleVelocity { get; set; }
    }
}
