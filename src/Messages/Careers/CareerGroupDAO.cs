/*
 * Stores the state of one career group, with current and best scores in separate lists and a list
 * of stages. CareerDAO holds the groups.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>One group of a career, with its scores and waiting time.</summary>
[ProtoContract]
public sealed class CareerGroupDAO
{
    [ProtoMember(1)]
    public int playedGames { get; set; }

    [ProtoMember(2)]
    public int wonGames { get; set; }

    [ProtoMember(3)]
    public int bestWonGames { get; set; }

    [ProtoMember(4)]
    public int timesWon { get; set; }

    [ProtoMember(5)]
    public long startWaitTime { get; set; }

    [ProtoMember(6)]
    public long waitDuration { get; set; }

    /// <summary>
    /// Null until assigned. An empty list writes no entries, so it comes back as null after saving
    /// and loading; bestScores and stages behave alike.
    /// </summary>
    [ProtoMember(7)]
    public List<GameScoreDAO>? scores { get; set; }

    [ProtoMember(8)]
    public List<GameScoreDAO>? bestScores { get; set; }

    [ProtoMember(9)]
    public int id { get; set; }

    [ProtoMember(10)]
    public bool isActive { get; set; }

    [ProtoMember(11)]
    public List<CareerGroupStageDAO>? stages { get; set; }
}
