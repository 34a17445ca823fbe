/*
 * Stores a rotation as four plain floats, without normalizing or checking them.
 */
using ProtoBuf;

namespace ProtoModels.PoolGameTypeOnlineSerialization;

/// <summary>A rotation on the pool table.</summary>
[ProtoContract]
public sealed class Quaternion : Extensible
{
    [ProtoMember(1)]
    public float x { get; set; }

    [ProtoMember(2)]
    public float y { get; set; }

    [ProtoMember(3)]
    public float z { get; set; }

    /// <summary>
    /// No rotation is x = y = z = 0 with w = 1, so w must be set even then; a new object has 0
    /// here.
    /// </summary>
    [ProtoMember(4)]
    public float w { get; set; }
}
