using System.Numerics;

namespace Corvella.Rooms;

/// <summary>A turn of the head. The head stays turned after the part has ended.</summary>
public sealed class LookAnimationPart : TimedPart
{
    /// <summary>The kind of target.</summary>
    public enum LookAt
    {
        Position = 0,

        /// <summary>Unused: the offset, turned with the character but without its position.</summary>
        LocalOffset = 1,
        Character = 2,
        ObjectInRoom = 3,

        /// <summary>The head doesn't turn.</summary>
        Pause = 4,

        /// <summary>Only <see cref="weight"/> changes.</summary>
        ChangeWeight = 5,
        Marker = 6,
    }

    public LookAt lookAtType { get; set; }

    /// <summary>The name of a character, item or marker.</summary>
    public string lookAtName { get; set; } = "";

    /// <summary>How far the head turns: 0 keeps the gesture's pose, 1 faces the target.</summary>
    public float weight { get; set; }

    /// <summary>The offset from the named thing to the target. Without a name, the target itself.</summary>
    public Vector3 offset { get; set; }

    public float transitionDuration { get; set; } = 0.5f;

    protected override void Begin(CharacterAvatar avatar)
    {
        if (lookAtType == LookAt.ChangeWeight)
        {
            avatar.ChangeLookAtWeight(weight, transitionDuration);
        }
        else if (lookAtType != LookAt.Pause)
        {
            avatar.LookAt(TargetFor(avatar), weight, transitionDuration);
        }
    }

    private Vector3 TargetFor(CharacterAvatar avatar) =>
        lookAtType == LookAt.LocalOffset
            ? Vector3.Transform(offset, avatar.Object.WorldRotation)
            : offset + (NamedPointIn(avatar.decoratingScene) ?? Vector3.Zero);

    private Vector3? NamedPointIn(DecoratingScene? scene) =>
        lookAtType switch
        {
            LookAt.Character => scene?.animationPlayer?.GetAvatar(lookAtName)?.headPosition,
            LookAt.ObjectInRoom => scene?.GetBehaviour(lookAtName)?.characterBehaviour?.lookAtPosition,
            LookAt.Marker => scene?.animationPlayer?.GetMarker(lookAtName)?.WorldPosition,
            _ => null,
        };
}
