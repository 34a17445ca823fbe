using System.Numerics;

namespace VxMatch3;

/// <summary>The view of a flower pot and its flowers.</summary>
public sealed class GrowingElementBehaviour : SlotComponentBehavoiour
{
    public IReadOnlyList<GrowingElementPot> growingElements { get; init; } = [];

    public void Init()
    {
        SetLevel(0);
        Object.SetActive(true);
    }

    /// <param name="level">How many flowers have grown so far.</param>
    public void SetLevel(int level)
    {
        for (int i = 0; i < growingElements.Count; i++)
        {
            growingElements[i].SetActve(i < level);
        }
    }

    public void StopAllAnimations()
    {
        for (int i = 0; i < growingElements.Count; i++)
        {
            growingElements[i].StopAnimation();
        }
    }

    public GrowingElementPot? GetElementPot(int index) =>
        growingElements.Count == 0 ? null : growingElements[Math.Clamp(index, 0, growingElements.Count - 1)];

    public void StartAnimationFor(int index) => GetElementPot(index)?.AnimateIn();

    public Vector3 WorldPositionForElement(int index) => GetElementPot(index)?.WorldPositionForFlower ?? Vector3.Zero;
}
