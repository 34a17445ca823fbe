using System.ComponentModel;
using ProtoBuf;

namespace FBModels;

/// <summary>The reply of the social plug-in to a call of the game.</summary>
[ProtoContract]
public sealed class Response : Extensible
{
    [ProtoMember(1)]
    public string? callbackHandle { get; set; }

    [ProtoMember(2)]
    public string? status { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string data { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string error { get; set; } = "";
}
