using Corvella.Engine;

namespace Corvella.Cars;

/// <content>Finds the parts among the car's objects.</content>
public sealed partial class CarModel
{
    public CarModelColliders? colliders { get; private set; }

    /// <summary>Whether the parts unlock one after another, whatever groups they belong to.</summary>
    public bool indexAsGroup { get; init; }

    /// <summary>Makes a part of each child that isn't marked otherwise (<see cref="NameMarks"/>).</summary>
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
