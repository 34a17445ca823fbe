namespace Corvella.Rooms;

/// <summary>
/// Plays parts one after the other. Each part gets the time that the previous one left over, so that parallel lists
/// stay synchronous.
/// </summary>
public sealed class AnimationPartPlayer : IAnimationPartPlayer
{
    private IReadOnlyList<IAnimationPart> animationParts = [];
    private int currentPartIndex;

    public bool isAnimationActive { get; private set; }

    public void Init(IReadOnlyList<IAnimationPart> parts) => animationParts = parts;

    public void StartAnimation(CharacterAvatar avatar)
    {
        currentPartIndex = 0;
        isAnimationActive = animationParts.Count > 0;
        foreach (IAnimationPart part in animationParts)
        {
            part.ResetAnimationState();
        }

        if (isAnimationActive)
        {
            animationParts[0].StartAnimation(avatar);
        }
    }

    public void UpdateAnimation(float deltaTime, CharacterAvatar avatar)
    {
        do
        {
            bool hasPart = currentPartIndex < animationParts.Count;
            isAnimationActive = isAnimationActive && hasPart;
            if (!isAnimationActive)
            {
                return;
            }

            IAnimationPart part = animationParts[currentPartIndex];
            if (!part.isAnimationActive)
            {
                part.StartAnimation(avatar);
            }

            deltaTime = part.Update(deltaTime, avatar);
            if (!part.isAnimationActive)
            {
                currentPartIndex++;
            }
        } while (deltaTime > 0);
    }
}
