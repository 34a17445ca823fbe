/*
 * Holds a kind of lock and, side by side in one flat message, the figures that it may be tested
 * against. The test itself belongs to the code that reads it. Figures left unset read as zero, an
 * empty string or an empty list.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The condition for opening a room.</summary>
[ProtoContract]
public sealed class LockCondition : Extensible
{
    [ProtoMember(1)]
    public int lockType { get; set; }

    [ProtoMember(2)]
    public int numStarsToUnlock { get; set; }

    /// <summary>
    /// Index 0 and an unset index read back alike.
    /// </summary>
    [ProtoMember(3)]
    public int stageIndex { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string cueManufacturerName { get; set; } = "";

    [ProtoMember(5), DefaultValue("")]
    public string cueSectionName { get; set; } = "";

    [ProtoMember(6)]
    public int levelToUnlock { get; set; }

    [ProtoMember(7)]
    public List<string> achievementsToUnlock { get; } = [];

    [ProtoMember(8)]
    public int roomType { get; set; }

    [ProtoMember(9)]
    public int playsInRoomType { get; set; }

    [ProtoMember(10)]
    public int cuesToUnlock { get; set; }
}
