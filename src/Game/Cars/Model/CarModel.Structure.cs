using Corvella.Engine;

namespace Corvella.Cars;

/// <content>Finding the parts among the objects of the car.</content>
public sealed partial class CarModel
{
    public CarModelColliders? colliders { get; private set; }

    /// <summary>The parts unlock one after the other, whatever groups they name.</summary>
    public bool indexAsGroup { get; init; }

    /// <summary>Each child is a part, and what lies below it is told by the <see cref="NameMarks"/>.</summary>
    public void InitializeParts()
    {
        parts.Clear();
        foreach (SceneObject child in Object.Children)
        {
            if (child.IsMarked(NameMarks.Ignore) || child.Get<CarModelColliders>() is not null)
            {
                continue;
            }

            CarModelPart part = child.Get<CarModelPart>() ?? child.Add<CarModelPart>();
            parts.Add(part);
            part.Init(this);
            if (indexAsGroup)
            {
                part.partInfo.groupIndex = parts.Count - 1;
            }
        }

        InitPhysics();
    }

    public void InitPhysics()
    {
        colliders = GetOrCreateCarModelColliders();
        colliders.Init(this);
    }

    public CarModelColliders GetOrCreateCarModelColliders() =>
        colliders
        ?? Object.GetInChildren<CarModelColliders>(includeInactive: true)
        ?? new SceneObject("ColliderRootTransform", Object).Add<CarModelColliders>();
}
