using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The setting of a stage.</summary>
[ProtoContract]
public sealed class StageDefinition : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string name { get; set; } = "";

    [ProtoMember(2)]
    public GameParameters? gameParameters { get; set; }

    [ProtoMember(3)]
    public int creationVersion { get; set; }

    /// <summary>An automatic opponent, by name.</summary>
    [ProtoContract]
    public sealed class AIPlayerRef : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";
    }

    /// <summary>What a stage costs and how it is played.</summary>
    [ProtoContract]
    public sealed class GameParameters : Extensible
    {
        [ProtoMember(1)]
        public int stageType { get; set; }

        [ProtoMember(2)]
        public int energyRequired { get; set; }

        [ProtoMember(3)]
        public int rewindCost { get; set; }

        [ProtoMember(4)]
        public int playerStarsCount { get; set; }

        [ProtoMember(5)]
        public AIPlayerRef? aiPlayer { get; set; }

        [ProtoMember(6)]
        public int arenaIndex { get; set; }

        [ProtoMember(7)]
        public bool usePlayerExtendedPos { get; set; }

        [ProtoMember(8)]
        public bool isElite { get; set; }

        [ProtoMember(9)]
        public int numShotsBeforeSuperelite { get; set; }

        [ProtoMember(10)]
        public bool isSuperElite { get; set; }
    }
}
