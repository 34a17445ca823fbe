/*
 * Pairs a success flag with a text that is empty when none was sent.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels;

/// <summary>Success or failure of a request.</summary>
[ProtoContract]
public sealed class StatusMessage : Extensible
{
    /// <summary>
    /// IsRequired writes the field even when it is false, which protobuf-net by default leaves out
    /// as a zero value.
    /// </summary>
    [ProtoMember(1, IsRequired = true)]
    public bool success { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string message { get; set; } = "";
}
