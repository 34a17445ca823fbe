using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's progress through the stages of the match-3 game.</summary>
[ProtoContract]
public sealed class Match3Stages
{
    /// <summary>The number of passed stages, which is also the index of the next stage.</summary>
    [ProtoMember(1)]
    public int passedStages { get; set; }

    [ProtoMember(2)]
    public List<Stage>? stages { get; set; }

    /// <summary>The player's progress in one stage.</summary>
    [ProtoContract]
    public sealed class Stage
    {
        /// <summary>Only for people who read the file. The game finds the stage by <see cref="stageIndex"/>.</summary>
        [ProtoMember(1)]
        public string? stageName { get; set; }

        [ProtoMember(2)]
        public int stageIndex { get; set; }

        [ProtoMember(3)]
        public bool isPassed { get; set; }

        [ProtoMember(4)]
        public List<BoosterType>? forbittenBoosters { get; set; }

        [ProtoMember(5)]
        public bool isIntroMessageShown { get; set; }

        [ProtoMember(6)]
        public int timesPlayed { get; set; }
    }
}
