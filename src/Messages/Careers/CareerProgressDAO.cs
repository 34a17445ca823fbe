using ProtoBuf;

namespace ProtoModels;

/// <summary>A career as a list of stages, each with its games.</summary>
[ProtoContract]
public sealed class CareerProgressDAO
{
    [ProtoMember(1)]
    public List<Stage>? stageProgress { get; set; }

    /// <summary>The games played and won in one stage.</summary>
    [ProtoContract]
    public sealed class Stage
    {
        [ProtoMember(1)]
        public List<SubStage>? subStages { get; set; }

        [ProtoMember(2)]
        public string? name { get; set; }

        [ProtoMember(3)]
        public int playedGames { get; set; }

        [ProtoMember(4)]
        public int wonGames { get; set; }

        [ProtoMember(5)]
        public long lastPlayedTime { get; set; }

        [ProtoMember(6)]
        public int maxWonGames { get; set; }
    }

    /// <summary>The scores in one part of a stage.</summary>
    [ProtoContract]
    public sealed class SubStage
    {
        [ProtoMember(1)]
        public int playerScore { get; set; }

        [ProtoMember(2)]
        public int opponentScore { get; set; }

        [ProtoMember(3)]
        public PlayerProgressScoreDAO? p1Score { get; set; }

        /// <summary>A score in its two parts.</summary>
        [ProtoContract]
        public sealed class Score
        {
            [ProtoMember(1)]
            public int score1 { get; set; }

            [ProtoMember(2)]
            public int score2 { get; set; }
        }
    }
}
