using Corvella.Engine;

namespace Corvella.Cars;

/// <content>Finds the parts among the car's objects.</content>
public sealed partial class CarModel
{
    public CarModelColliders? colliders { get; private set; }

    /// <summary>Whether each part gets a group of its own, so that the parts unlock one after another.</summary>
    public bool indexAsGroup { get; init; }

    /// <summary>Turns the object's children into parts, except for colliders and ignored children.</summary>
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
