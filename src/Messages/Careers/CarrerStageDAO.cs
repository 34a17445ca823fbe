/*
 * Stores the name and results of one stage; CarrerDAO holds these in a list, whose order is kept
 * when it is saved.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>One stage of a plain career.</summary>
[ProtoContract]
public sealed class CarrerStageDAO
{
    [ProtoMember(1)]
    public string? name { get; set; }

    [ProtoMember(2)]
    public int stars { get; set; }

    [ProtoMember(3)]
    public int bestScore { get; set; }

    [ProtoMember(4)]
    public int timesPlayed { get; set; }
}
