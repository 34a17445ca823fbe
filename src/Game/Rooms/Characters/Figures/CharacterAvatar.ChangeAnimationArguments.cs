namespace Corvella.Rooms;

public sealed partial class CharacterAvatar
{
    /// <summary>What a character is to play, how long it lingers afterwards, and who is told then.</summary>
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
