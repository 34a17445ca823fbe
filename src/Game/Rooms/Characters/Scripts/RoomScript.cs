namespace Corvella.Rooms;

/// <summary>
/// A room's "scenes.json": the little plays of its characters. The first whose condition holds is played; one with a line
/// only until it was heard.
/// </summary>
public sealed partial class RoomScript
{
    public const string FileName = "scenes.json";

    /// <summary>To look at the player is not to turn the head.</summary>
    public const string Player = "player";

    public List<Play> scenes { get; init; } = [];

    /// <summary>All who have a line in this room.</summary>
    public IEnumerable<string> Cast() => scenes.SelectMany(scene => scene.Cast()).Distinct();

    /// <summary>A scene as its file writes it, with the condition on which it begins.</summary>
    public sealed class Play
    {
        public required string name { get; init; }

        public required string condition { get; init; }

        /// <summary>The characters stay on stage after the last beat.</summary>
        public bool stays { get; init; }

        public required List<Beat> beats { get; init; }

        public IEnumerable<string> Cast() => beats.Select(beat => beat.who).Distinct();
    }

    /// <summary>One character stands at a marker, makes a gesture and may say a line, for which the others stop and look up.</summary>
    public sealed class Beat
    {
        public required string who { get; init; }

        public required string marker { get; init; }

        public required string gesture { get; init; }

        /// <summary>An item, another character, a marker or the player.</summary>
        public string lookAt { get; init; } = Player;

        public string line { get; init; } = "";

        public float seconds { get; init; } = 3;
    }
}
