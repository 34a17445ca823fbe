using System.Numerics;

namespace Corvella.Rooms;

/// <summary>A room as its maker writes it in "room.json"; points are pixels of the drawing, y down.</summary>
public sealed class RoomFile
{
    public const string Name = "room.json";

    /// <summary>In the order in which they open.</summary>
    public List<Group> groups { get; init; } = [];

    /// <summary>From the back to the front.</summary>
    public List<Item> items { get; init; } = [];

    /// <summary>Items that open together.</summary>
    public sealed class Group
    {
        public string title { get; init; } = "";

        /// <summary>Said in place of the item's own lines when a purchase completes the group.</summary>
        public List<SpokenLine> says { get; init; } = [];
    }

    /// <summary>Something that can be bought, with its looks, outlines and lines.</summary>
    public sealed class Item
    {
        public required string name { get; init; }
        public string? title { get; init; }
        public int stars { get; init; } = 1;

        /// <summary>Its place in the list of groups, from 0.</summary>
        public int group { get; init; }
        public List<string> needs { get; init; } = [];
        public bool autoSelect { get; init; }

        /// <summary>The picture that is seen until it is bought.</summary>
        public string? old { get; init; }
        public required List<string> looks { get; init; }

        /// <summary>A floor or a wall: its outline lies on it, and it doesn't hop.</summary>
        public bool isSurface { get; init; }
        public required Vector2 handle { get; init; }
        public List<List<Vector2>> outlines { get; init; } = [];
        public required List<List<Vector2>> hit { get; init; }
        public List<SpokenLine> says { get; init; } = [];
    }
}
