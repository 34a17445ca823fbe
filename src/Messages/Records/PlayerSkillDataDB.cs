using ProtoBuf;

namespace ProtoModels;

/// <summary>Shots that measure the skill of a player.</summary>
[ProtoContract]
public sealed class PlayerSkillDataDB
{
    [ProtoMember(1)]
    public List<Shot>? shots { get; set; }

    /// <summary>The positions of the balls and the pocket for one shot.</summary>
    [ProtoContract]
    public sealed class Shot
    {
        [ProtoMember(1)]
        public Vector3? pocketOpeningPosition { get; set; }

        [ProtoMember(2)]
        public Vector3? cuePosition { get; set; }

        [ProtoMember(3)]
        public Vector3? objectPosition { get; set; }

        [ProtoMember(4)]
        public double pocketOrthoDistance { get; set; }

        [ProtoMember(5)]
        public double visualPocketOrthoDistance { get; set; }

        [ProtoMember(6)]
        public string? id { get; set; }

        [ProtoMember(7)]
        public Vector3? pocketFwd { get; set; }
    }

    /// <summary>A point on the table.</summary>
    [ProtoContract]
    public sealed class Vector3
    {
        [ProtoMember(1)]
        public float x { get; set; }

        [ProtoMember(2)]
        public float y { get; set; }

        [ProtoMember(3)]
        public float z { get; set; }
    }
}
