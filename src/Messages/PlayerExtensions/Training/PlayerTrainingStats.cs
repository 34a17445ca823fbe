using ProtoBuf;

namespace ProtoModels;

/// <summary>Progress and rewards of the training stages.</summary>
[ProtoContract]
public sealed class PlayerTrainingStats
{
    [ProtoMember(1)]
    public List<TrainingStage>? trainings { get; set; }

    [ProtoMember(2)]
    public List<TrainingStage.TrainingStatBonus>? bonuses { get; set; }

    [ProtoMember(3)]
    public int maxTrainingIndex { get; set; }

    [ProtoMember(4)]
    public int currentTrainingIndex { get; set; }

    [ProtoMember(5)]
    public string? currentTrainingId { get; set; }

    [ProtoMember(6)]
    public int numGamesPlayedSinceLastGaveTraining { get; set; }

    [ProtoMember(7)]
    public int openedCurrentChallengeTimes { get; set; }

    [ProtoMember(8)]
    public int playedCurrentChallengeTimes { get; set; }

    /// <summary>The tasks and stars of one training stage.</summary>
    [ProtoContract]
    public sealed class TrainingStage
    {
        [ProtoMember(1)]
        public string? trainingId { get; set; }

        [ProtoMember(3)]
        public List<CareerScoreDAO.StageChallenge>? challenges { get; set; }

        [ProtoMember(4)]
        public int maxStars { get; set; }

        [ProtoMember(5)]
        public bool isSeen { get; set; }

        /// <summary>A task's bonus for one of the player's stats.</summary>
        [ProtoContract]
        public sealed class TrainingStatBonus
        {
            [ProtoMember(1)]
            public int statId { get; set; }

            [ProtoMember(2)]
            public float additionalStats { get; set; }

            [ProtoMember(3)]
            public int numGamesPlayed { get; set; }

            [ProtoMember(4)]
            public int gamesPlayedRangeMin { get; set; }

            [ProtoMember(5)]
            public int gamesPlayedRangeMax { get; set; }
        }

        /// <summary>One task, and its bonuses.</summary>
        [ProtoContract]
        public sealed class TrainingTask
        {
            [ProtoMember(1)]
            public string? taskId { get; set; }

            [ProtoMember(2)]
            public bool isComplete { get; set; }

            [ProtoMember(3)]
            public List<TrainingStatBonus>? bonuses { get; set; }

            [ProtoMember(4)]
            public int gamesRemaining { get; set; }
        }
    }
}
