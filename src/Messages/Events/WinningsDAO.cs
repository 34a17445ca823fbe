using ProtoBuf;

namespace ProtoModels;

/// <summary>Winnings of a competition that the player has yet to see.</summary>
[ProtoContract]
public sealed class WinningsDAO
{
    [ProtoMember(1)]
    public Lead? winningsLead { get; set; }

    [ProtoMember(2)]
    public bool ackReceived { get; set; }

    [ProtoMember(3)]
    public CombinationLeads? combWinningsLead { get; set; }
}
