namespace Corvella.Rooms;

/// <summary>Something that a character does for a while.</summary>
public interface IAnimationPart
{
    bool isAnimationActive { get; }

    void ResetAnimationState();

    void StartAnimation(CharacterAvatar avatar);

    /// <summary>Lets time pass, and gives back what is left of it after the part has ended.</summary>
    float Update(float deltaTime, CharacterAvatar avatar);
}
