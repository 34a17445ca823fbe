using ProtoBuf;

namespace ProtoModels;

/// <summary>The running competition and its end.</summary>
[ProtoContract]
public sealed class CompetitionMessage : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int competitionIndex { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public long compEndTimestamp { get; set; }
}
