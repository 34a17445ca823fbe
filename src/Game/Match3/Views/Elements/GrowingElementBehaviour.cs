using System.Numerics;

namespace VxMatch3;

/// <summary>The view of a flower pot with a place for each flower.</summary>
public sealed class GrowingElementBehaviour : SlotComponentBehavoiour
{
    public IReadOnlyList<GrowingElementPot> growingElements { get; init; } = [];

    public void Init()
    {
        SetLevel(0);
        Object.SetActive(true);
    }

    /// <summary>Shows the flowers that have grown so far.</summary>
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
