namespace Corvella.Rooms;

/// <summary>Plays a list of animation parts one after the other.</summary>
public interface IAnimationPartPlayer
{
    bool isAnimationActive { get; }

    void StartAnimation(CharacterAvatar avatar);

    void UpdateAnimation(float deltaTime, CharacterAvatar avatar);

    void Init(IReadOnlyList<IAnimationPart> parts);
}
