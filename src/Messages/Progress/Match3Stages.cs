using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's progress through the stages of the match-3 game.</summary>
[ProtoContract]
public sealed class Match3Stages
{
    /// <summary>Stages passed in order: the index of the stage that comes next.</summary>
    [ProtoMember(1)]
    public int passedStages { get; set; }

    [ProtoMember(2)]
    public List<Stage>? stages { get; set; }

    /// <summary>Progress of one stage; found by its index.</summary>
    [ProtoContract]
    public sealed class Stage
    {
        /// <summary>Informs a reader of the file; the index finds the stage.</summary>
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
