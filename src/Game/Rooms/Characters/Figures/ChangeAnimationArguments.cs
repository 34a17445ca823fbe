namespace Corvella.Rooms;

/// <summary>A sequence for all characters of a room, and the callback for its end.</summary>
/// <param name="showWideBars">Whether <see cref="WideAspectBars"/> are shown. The game leaves this false.</param>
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
    /// Unused: finds the sequence that celebrates a purchase. The game's sequences start by their conditions.
    /// </summary>
    public static ChangeAnimationArguments Create(string roomName, string sceneObjectName) =>
        new(
            DecoratingSceneConfig.instance.GetAnimationSequenceGroup(roomName)?.SequencForOpenAnimation(sceneObjectName)
        );
}
