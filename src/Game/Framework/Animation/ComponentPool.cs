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

    /// <summary>Creates a new object; if null, the pool returns null.</summary>
    public Func<SceneObject>? template { get; set; }

    public bool resetScale { get; set; }

    public bool resetRotation { get; set; }

    /// <summary>
    /// The objects that <see cref="Next(bool)"/> has returned since the last <see cref="Clear"/>, in the same order.
    /// </summary>
    public IReadOnlyList<SceneObject> UsedObjects => usedObjects;

    /// <summary>
    /// The size of the template's rectangle, or zero if it has none. The object that is created to measure it is used
    /// later.
    /// </summary>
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
        // From last to first: if a list is built again, each row is used for its old place.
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

    /// <summary>
    /// Destroys all objects, so that the next ones are new. The game doesn't use it: a pool's objects are destroyed
    /// with their parent.
    /// </summary>
    public void DestroyObjectsFromPool()
    {
        Clear();
        notUsedObjects.ForEach(static free => free.Destroy());
        notUsedObjects.Clear();
    }

    /// <summary>
    /// Creates an object that the pool doesn't keep: it belongs to the caller. The game doesn't use it: all its objects
    /// stay in their pools.
    /// </summary>
    public SceneObject? Instantiate(bool activate = true)
    {
        SceneObject? made = Make();
        if (activate)
        {
            made?.SetActive(true);
        }

        return made;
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
        SceneObject? made = template?.Invoke();
        if (made is null)
        {
            return null;
        }

        made.SetParent(parent);
        made.LocalScale = resetScale ? Vector3.One : made.LocalScale;
        made.LocalRotation = resetRotation ? Quaternion.Identity : made.LocalRotation;
        return made;
    }
}
