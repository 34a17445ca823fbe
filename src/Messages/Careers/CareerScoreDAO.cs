using ProtoBuf;

namespace ProtoModels;

/// <summary>Scores and challenges of every career stage.</summary>
[ProtoContract]
public sealed class CareerScoreDAO
{
    [ProtoMember(1)]
    public List<StageScore>? stageScores { get; set; }

    [ProtoMember(2)]
    public int maxStageReached { get; set; }

    [ProtoMember(3)]
    public List<SectionData>? sections { get; set; }

    [ProtoMember(4)]
    public List<ProgressForName>? stageScoresForName { get; set; }

    [ProtoMember(5)]
    public VariantStages? variantStages { get; set; }

    [ProtoMember(6)]
    public SideQuestsDAO? sideQuestsDAO { get; set; }

    /// <summary>The scores of the stages under one name.</summary>
    [ProtoContract]
    public sealed class ProgressForName
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public List<StageScore>? stageScores { get; set; }
    }

    /// <summary>A section of the career, with its rooms.</summary>
    [ProtoContract]
    public sealed class SectionData
    {
        [ProtoMember(1)]
        public string? idString { get; set; }

        [ProtoMember(2)]
        public int idInt { get; set; }

        [ProtoMember(3)]
        public List<SectionRoomData>? sectionRooms { get; set; }
    }

    /// <summary>A room of a section, with its stages.</summary>
    [ProtoContract]
    public sealed class SectionRoomData
    {
        [ProtoMember(1)]
        public string? idString { get; set; }

        [ProtoMember(2)]
        public int idInt { get; set; }

        [ProtoMember(3)]
        public List<StageData>? stageData { get; set; }
    }

    /// <summary>Progress of one challenge of a stage.</summary>
    [ProtoContract]
    public sealed class StageChallenge
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public bool isCompleted { get; set; }

        [ProtoMember(3)]
        public int progressInt { get; set; }
    }

    /// <summary>Whether a stage is passed.</summary>
    [ProtoContract]
    public sealed class StageData
    {
        [ProtoMember(1)]
        public string? idString { get; set; }

        [ProtoMember(2)]
        public int idInt { get; set; }

        [ProtoMember(3)]
        public bool isPassed { get; set; }
    }

    /// <summary>The player's progress in one stage.</summary>
    [ProtoContract]
    public sealed class StageScore
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public float score { get; set; }

        [ProtoMember(3)]
        public int stars { get; set; }

        [ProtoMember(4)]
        public long timestamp { get; set; }

        [ProtoMember(5)]
        public int points { get; set; }

        [ProtoMember(6)]
        public float secondsPlayed { get; set; }

        [ProtoMember(7)]
        public int bestPosition { get; set; }

        [ProtoMember(8)]
        public bool isBestPositionSet { get; set; }

        [ProtoMember(9)]
        public List<StageChallenge>? challenges { get; set; }

        [ProtoMember(10)]
        public StageStats? stats { get; set; }

        [ProtoMember(11)]
        public int stars2 { get; set; }

        [ProtoMember(12)]
        public int boxesWon { get; set; }
    }

    /// <summary>How often a stage was played and what it cost.</summary>
    [ProtoContract]
    public sealed class StageStats
    {
        [ProtoMember(1)]
        public int timesPlayed { get; set; }

        [ProtoMember(2)]
        public int timesPlayedSinceScoreIncrease { get; set; }

        [ProtoMember(3)]
        public int totalCashSpent { get; set; }
    }

    /// <summary>The variants that were chosen for stages that have several.</summary>
    [ProtoContract]
    public sealed class VariantStages
    {
        [ProtoMember(1)]
        public int maxStageReached { get; set; }

        [ProtoMember(2)]
        public List<Stage>? stages { get; set; }

        /// <summary>The variant that was chosen for a stage.</summary>
        [ProtoContract]
        public sealed class Stage
        {
            [ProtoMember(1)]
            public int chosenVariant { get; set; }

            [ProtoMember(2)]
            public int index { get; set; }

            [ProtoMember(3)]
            public bool isVariantChosen { get; set; }

            [ProtoMember(4)]
            public List<StageOption>? options { get; set; }
        }

        /// <summary>The variant that was chosen for one of a stage's options.</summary>
        [ProtoContract]
        public sealed class StageOption
        {
            [ProtoMember(1)]
            public int chosenVariant { get; set; }

            [ProtoMember(2)]
            public int index { get; set; }

            [ProtoMember(3)]
            public bool isVariantChosen { get; set; }
        }
    }
}
