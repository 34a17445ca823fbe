using System.Numerics;

namespace Corvella.Rooms;

/// <summary>A room's "room.json". Points are pixels of the drawing, with y down.</summary>
public sealed class RoomFile
{
    public const string Name = "room.json";

    /// <summary>The groups, in the order in which they open.</summary>
    public List<Group> groups { get; init; } = [];

    /// <summary>The items, from the back to the front.</summary>
    public List<Item> items { get; init; } = [];

    /// <summary>Items that can be bought when the previous group is complete.</summary>
    public sealed class Group
    {
        public string title { get; init; } = "";

        /// <summary>The lines after the last purchase of the group, in place of the item's own lines.</summary>
        public List<SpokenLine> says { get; init; } = [];
    }

    /// <summary>An item that the player can buy.</summary>
    public sealed class Item
    {
        public required string name { get; init; }
        public string? title { get; init; }

        public int stars { get; init; } = 1;

        /// <summary>The index of the item's group, from 0.</summary>
        public int group { get; init; }

        /// <summary>The names of items that must be owned first.</summary>
        public List<string> needs { get; init; } = [];

        public bool autoSelect { get; init; }

        /// <summary>The picture until the item is bought.</summary>
        public string? old { get; init; }

        /// <summary>The pictures of the variations.</summary>
        public required List<string> looks { get; init; }

        /// <summary>Whether the item is a floor or a wall. It has its outline on top, and doesn't jump.</summary>
        public bool isSurface { get; init; }

        /// <summary>The point to which the buy button points.</summary>
        public required Vector2 handle { get; init; }

        public List<List<Vector2>> outlines { get; init; } = [];

        /// <summary>The shapes that take taps.</summary>
        public required List<List<Vector2>> hit { get; init; }

        public List<SpokenLine> says { get; init; } = [];
    }
}
