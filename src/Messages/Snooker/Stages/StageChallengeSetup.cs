using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>A task of a stage with its rewards.</summary>
[ProtoContract]
public sealed class StageChallengeSetup : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string name { get; set; } = "";

    [ProtoMember(2)]
    public int type { get; set; }

    [ProtoMember(3)]
    public List<int> classifiers { get; } = [];

    [ProtoMember(4)]
    public List<int> okBallsToPotWithReds { get; } = [];

    [ProtoMember(5)]
    public int allowedPocketType { get; set; }

    [ProtoMember(6)]
    public int ballsPocketRestrictions { get; set; }

    [ProtoMember(7)]
    public bool countBalls { get; set; }

    [ProtoMember(8)]
    public int ballCount { get; set; }

    [ProtoMember(9)]
    public int cashWon { get; set; }

    [ProtoMember(10)]
    public int experience { get; set; }

    [ProtoMember(11)]
    public int coinsWon { get; set; }

    [ProtoMember(12)]
    public int energyDrinkWon { get; set; }

    [ProtoMember(13)]
    public int needWinCount { get; set; }

    [ProtoMember(14)]
    public List<PlayerSkillBonus> skillBonuses { get; } = [];

    [ProtoMember(15)]
    public int cardsWon { get; set; }

    [ProtoMember(16)]
    public int boxesWon { get; set; }

    [ProtoMember(17)]
    public int cuesWon { get; set; }

    [ProtoMember(18), DefaultValue("")]
    public string cueName { get; set; } = "";

    [ProtoMember(19)]
    public int lootboxType { get; set; }

    [ProtoMember(20)]
    public int lootboxSubtype { get; set; }

    [ProtoMember(21)]
    public bool lockToCueType { get; set; }

    [ProtoMember(22)]
    public int lockCardType { get; set; }

    [ProtoMember(23)]
    public bool lockToCue { get; set; }

    [ProtoMember(24), DefaultValue("")]
    public string lockCueName { get; set; } = "";

    /// <summary>A bonus for one of the player's skills.</summary>
    [ProtoContract]
    public sealed class PlayerSkillBonus : Extensible
    {
        [ProtoMember(1)]
        public int property { get; set; }

        [ProtoMember(2)]
        public float addValue { get; set; }
    }
}
