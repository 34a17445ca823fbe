using System.Numerics;

namespace Corvella.Cars;

/// <summary>What a car's file says of one piece of a part.</summary>
public sealed class CarSubPartInfo
{
    /// <summary>What swings on a hinge, for the picture on its button.</summary>
    public enum LidType
    {
        Door = 0,
        Bonnet = 1,
        Boot = 2,
    }

    /// <summary>That of its object.</summary>
    public string name { get; init; } = "";

    /// <summary>Stands under the token that it is dragged by.</summary>
    public string displayName { get; init; } = "";

    /// <summary>Where it comes from, seen from its seat. Its nuts and the exploded view take this direction too.</summary>
    public Vector3 offset { get; init; }

    public string cameraName { get; init; } = "";

    /// <summary>It waits in sight at its offset until it is dragged.</summary>
    public bool showAtStart { get; init; }

    /// <summary>It follows the drag.</summary>
    public bool directControl { get; init; }

    /// <summary>An old piece, which is taken off instead of put on.</summary>
    public bool removing { get; init; }

    /// <summary>A hand shows how the first nut is loosened.</summary>
    public bool showNutTutorialHand { get; init; }

    /// <summary>It gives a little jump once it is in place.</summary>
    public bool showChangeAnimAfterIn { get; init; }

    /// <summary>It jumps along <see cref="changeAnimOffset"/> instead of its offset.</summary>
    public bool overrideChangeAnimOffset { get; init; }

    public Vector3 changeAnimOffset { get; init; } = Vector3.UnitY;

    /// <summary>The first line is said while the piece waits for the player.</summary>
    public List<string> toSayBefore { get; init; } = [];

    public bool hideToSayWhenWorking { get; init; }

    /// <summary>The first line is said when an old piece is loose and waits to be dragged off.</summary>
    public List<string> toSayBeforeWork { get; init; } = [];

    /// <summary>The group that chooses among its looks.</summary>
    public string variantGroup { get; init; } = "";

    public RotateSettings rotateSettings { get; init; } = new();

    public CarShadows.Blob? shadow { get; init; }

    /// <summary>The hinge of a door or a lid; the piece turns about its own origin.</summary>
    public sealed class RotateSettings
    {
        public bool enabled { get; init; }

        public LidType lidType { get; init; }

        public Vector3 axis { get; init; }

        /// <summary>Degrees when it is shut.</summary>
        public float initialAngle { get; init; }

        /// <summary>Degrees when it is open.</summary>
        public float outAngle { get; init; }

        /// <summary>The side from which its button is seen; where the piece itself points if none is given.</summary>
        public Vector3 forwardDirection { get; set; }
    }
}
