using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Creates objects from a template and uses them again: list rows, goal icons, piece views.</summary>
public sealed partial class ComponentPool
{
    private readonly List<SceneObject> usedObjects = [];
    private readonly List<SceneObject> notUsedObjects = [];
    private Vector2? sizeOfTemplate;

    /// <summary>The parent of new objects.</summary>
    public SceneObject? parent { get; set; }

    /// <summary>Creates a new object. If null, the pool creates none.</summary>
    public Func<SceneObject>? template { get; set; }

    public bool resetScale { get; set; }

    public bool resetRotation { get; set; }

    /// <summary>
    /// The objects that <see cref="Next(bool)"/> has returned since the last <see cref="Clear"/>, in the same order.
    /// </summary>
    public IReadOnlyList<SceneObject> UsedObjects => usedObjects;

    /// <summary>The size of the template's rectangle, or zero if the template has none.</summary>
    public Vector2 templateSizeDelta => sizeOfTemplate ??= MeasureTemplate();

    public SceneObject? Next(bool activate = true)
    {
        SceneObject? next = TakeFree() ?? Make();
        if (next is null)
        {
            return null;
        }

        if (activate)
        {
            next.SetActive(true);
        }

        usedObjects.Add(next);
        return next;
    }

    public T? Next<T>(bool activate = true)
        where T : class => Next(activate)?.Get<T>();

    /// <summary>Takes all objects back. They stay visible until <see cref="HideNotUsed"/>.</summary>
    public void Clear()
    {
        // Next takes the last object first. Added in reverse, the objects are returned in the same order as before.
        for (int i = usedObjects.Count - 1; i >= 0; i--)
        {
            notUsedObjects.Add(usedObjects[i]);
        }

        usedObjects.Clear();
    }

    public void HideNotUsed()
    {
        foreach (SceneObject free in notUsedObjects)
        {
            free.SetActive(false);
        }
    }

    /// <summary>The game doesn't use this method.</summary>
    public void DestroyObjectsFromPool()
    {
        Clear();
        notUsedObjects.ForEach(static free => free.Destroy());
        notUsedObjects.Clear();
    }

    /// <summary>Creates an object that the pool doesn't keep. The game doesn't use this method.</summary>
    public SceneObject? Instantiate(bool activate = true)
    {
        SceneObject? created = Make();
        if (activate)
        {
            created?.SetActive(true);
        }

        return created;
    }

    private Vector2 MeasureTemplate()
    {
        if (Make() is not { } sample)
        {
            return Vector2.Zero;
        }

        sample.SetActive(false);
        notUsedObjects.Insert(0, sample);
        return sample.Get<UiBox>()?.SizeDelta ?? Vector2.Zero;
    }

    private SceneObject? TakeFree()
    {
        while (notUsedObjects.Count > 0)
        {
            SceneObject free = notUsedObjects[^1];
            notUsedObjects.RemoveAt(notUsedObjects.Count - 1);
            if (free.IsAlive())
            {
                return free;
            }
        }

        return null;
    }

    private SceneObject? Make()
    {
        SceneObject? created = template?.Invoke();
        if (created is null)
        {
            return null;
        }

        created.SetParent(parent);
        if (resetScale)
        {
            created.LocalScale = Vector3.One;
        }

        if (resetRotation)
        {
            created.LocalRotation = Quaternion.Identity;
        }

        return created;
    }
}
