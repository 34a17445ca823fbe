using System.Numerics;

namespace Corvella.Rooms;

/// <summary>A room's "room.json", as its author writes it. Points are pixels of the drawing, with y down.</summary>
public sealed class RoomFile
{
    public const string Name = "room.json";

    /// <summary>The groups, in the order in which they open.</summary>
    public List<Group> groups { get; init; } = [];

    /// <summary>The items, from the back to the front.</summary>
    public List<Item> items { get; init; } = [];

    /// <summary>Items that open together.</summary>
    public sealed class Group
    {
        public string title { get; init; } = "";

        /// <summary>The lines after the purchase that completes the group. They replace the item's own lines.</summary>
        public List<SpokenLine> says { get; init; } = [];
    }

    /// <summary>Something that can be bought, with its looks, outlines and lines.</summary>
    public sealed class Item
    {
        public required string name { get; init; }
        public string? title { get; init; }
        public int stars { get; init; } = 1;

        /// <summary>The index of the item's group, from 0.</summary>
        public int group { get; init; }
        public List<string> needs { get; init; } = [];
        public bool autoSelect { get; init; }

        /// <summary>The picture until the item is bought.</summary>
        public string? old { get; init; }
        public required List<string> looks { get; init; }

        /// <summary>Whether the item is a floor or a wall, which has its outline on it and doesn't jump.</summary>
        public bool isSurface { get; init; }
        public required Vector2 handle { get; init; }
        public List<List<Vector2>> outlines { get; init; } = [];
        public required List<List<Vector2>> hit { get; init; }
        public List<SpokenLine> says { get; init; } = [];
    }
}
