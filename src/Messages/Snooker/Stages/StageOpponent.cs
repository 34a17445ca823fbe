using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>How the opponent of a stage plays.</summary>
[ProtoContract]
public sealed class StageOpponent : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string opponentName { get; set; } = "";

    [ProtoMember(2)]
    public int ballSelectionType { get; set; }

    [ProtoMember(3)]
    public float pointsPercent { get; set; }

    [ProtoMember(4)]
    public float maxRedsPercent { get; set; }

    [ProtoMember(5)]
    public float colorsPreference { get; set; }

    [ProtoMember(6)]
    public float secondsPerShot { get; set; }

    [ProtoMember(7)]
    public int straightPoolBalls { get; set; }
}
