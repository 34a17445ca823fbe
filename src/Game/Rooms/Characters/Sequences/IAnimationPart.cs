namespace Corvella.Rooms;

/// <summary>Something that a character does for a certain time.</summary>
public interface IAnimationPart
{
    bool isAnimationActive { get; }

    void ResetAnimationState();

    void StartAnimation(CharacterAvatar avatar);

    /// <summary>Continues the part. Returns how much of the step is left after the part's end.</summary>
    float Update(float deltaTime, CharacterAvatar avatar);
}
