namespace Corvella.Rooms;

/// <summary>Something that a character does for a while.</summary>
public interface IAnimationPart
{
    bool isAnimationActive { get; }

    void ResetAnimationState();

    void StartAnimation(CharacterAvatar avatar);

    /// <summary>Continues the part. If it ends, returns the time that is left of the step.</summary>
    float Update(float deltaTime, CharacterAvatar avatar);
}
