using System.Numerics;

namespace Corvella.Rooms;

/// <summary>An author's notes on a sequence, which the game doesn't play.</summary>
public static class AnimationBeats
{
    /// <summary>One of the two figures.</summary>
    public enum Character
    {
        C0 = 0,
        C1 = 1,
    }

    /// <summary>What a figure does.</summary>
    public enum AnimationType
    {
        PlayAnimation = 0,
        Say = 1,
        LookAtRoom = 2,
        LookAtCharacter = 3,
        Animate = 4,
        StopLooking = 5,
        SetTransform = 6,
        LookAtMarker = 7,
        SetTransformToMarker = 8,
        LookAtPosition = 9,
    }

    /// <summary>A scene with its steps ("beats"), and the condition for its start.</summary>
    public sealed class Sequence
    {
        public string groupName { get; set; } = "";
        public string animationName { get; set; } = "";
        public List<Beat> beats { get; set; } = [];
        public bool isExpressionSet { get; set; }
        public string expressionString { get; set; } = "";
        public string openAnimationFor { get; set; } = "";
        public TestSetup testSetup { get; set; } = new();
        public List<MarkerTransform> markers { get; set; } = [];
    }

    /// <summary>A named position where a figure can stand.</summary>
    public sealed record MarkerTransform(string name, Vector3 position, Vector3 rotationEuler);

    /// <summary>Everything that the figures do at the same time.</summary>
    public sealed record Beat(string name, List<Animation> animations);

    /// <summary>One thing that one figure does.</summary>
    public sealed record Animation(
        Character character,
        AnimationType type,
        string stringValue,
        Vector3 position,
        Vector3 rotation,
        float duration,
        float transitionDuration,
        float startOffset
    );

    /// <summary>The state of the room in which a sequence is previewed.</summary>
    public sealed class TestSetup
    {
        public List<string> objectsToOwn { get; set; } = [];

        public bool ShouldBeOwned(string name) => objectsToOwn.Contains(name);
    }
}
