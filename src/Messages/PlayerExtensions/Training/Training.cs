/*
 * Holds one stat change as plain data: a type, an index and an amount, each stored under a fixed
 * protobuf number.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>The improvement by a training step.</summary>
[ProtoContract]
public sealed class Training
{
    /// <summary>
    /// Attribute is 0, so a record without this field reads as Attribute.
    /// </summary>
    [ProtoMember(1)]
    public TrainingType trainingType { get; set; }

    [ProtoMember(2)]
    public int statIndex { get; set; }

    [ProtoMember(3)]
    public float statVal { get; set; }
}
