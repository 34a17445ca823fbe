namespace Corvella.Rooms;

public sealed partial class CharacterAvatar
{
    /// <summary>An animation for a character, the seconds to wait after it, and the callback for the end.</summary>
    public readonly record struct ChangeAnimationArguments(
        DecoratingSceneConfig.CharacterAnimation? animation,
        float additionalTime = 0,
        Action? onComplete = null
    )
    {
        public static ChangeAnimationArguments Create(
            string roomName,
            string sceneObjectName,
            int animationVariantIndex
        ) =>
            new(
                DecoratingSceneConfig
                    .instance.GetAnimationsForSceneObject(roomName, sceneObjectName)
                    ?.animations.ElementAtOrDefault(animationVariantIndex)
            );
    }
}
