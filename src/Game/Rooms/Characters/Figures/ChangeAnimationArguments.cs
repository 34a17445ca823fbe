namespace Corvella.Rooms;

/// <summary>A sequence for the characters of a room, and the callback for its end.</summary>
/// <param name="showWideBars">Whether the home screen shows letterbox bars meanwhile. The game doesn't use it.</param>
public readonly record struct ChangeAnimationArguments(
    DecoratingSceneConfig.AnimationSequence? animation,
    Action? onComplete = null,
    bool showWideBars = false
)
{
    public static ChangeAnimationArguments NoAnimation => default;

    public bool isNoAnimation => animation is null;

    public bool isAnimationAvailable => animation is not null;

    /// <summary>
    /// The sequence that celebrates the purchase of an item, if the room has one. The game doesn't use it: its
    /// sequences are chosen by their conditions.
    /// </summary>
    public static ChangeAnimationArguments Create(string roomName, string sceneObjectName) =>
        new(
            DecoratingSceneConfig.instance.GetAnimationSequenceGroup(roomName)?.SequencForOpenAnimation(sceneObjectName)
        );
}
