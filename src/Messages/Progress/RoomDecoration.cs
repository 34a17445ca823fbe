using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's progress in the decoration of each room.</summary>
[ProtoContract]
public sealed class RoomDecoration
{
    [ProtoMember(1)]
    public List<Room>? rooms { get; set; }

    [ProtoMember(2)]
    public int selectedRoomIndex { get; set; }

    /// <summary>The progress in one room.</summary>
    [ProtoContract]
    public sealed class Room
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public bool isPassed { get; set; }

        [ProtoMember(3)]
        public List<VisualObject>? visualObjects { get; set; }

        [ProtoMember(4)]
        public List<VariantGroup>? variantGroups { get; set; }
    }

    /// <summary>The chosen variation of objects that change together.</summary>
    [ProtoContract]
    public sealed class VariantGroup
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public int selectedVariationIndex { get; set; }
    }

    /// <summary>One object of a room, and its chosen variation.</summary>
    [ProtoContract]
    public sealed class VisualObject
    {
        [ProtoMember(1)]
        public string? name { get; set; }

        [ProtoMember(2)]
        public bool isOwned { get; set; }

        [ProtoMember(3)]
        public int selectedVariationIndex { get; set; }
    }
}
