using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Objects made from one template and used again: list rows, goal icons, piece views. The template is the function
/// that makes one.
/// </summary>
public sealed partial class ComponentPool
{
    private readonly List<SceneObject> usedObjects = [];
    private readonly List<SceneObject> notUsedObjects = [];
    private Vector2? sizeOfTemplate;

    /// <summary>Where new instances are attached.</summary>
    public SceneObject? parent { get; set; }

    /// <summary>Makes a fresh instance; without it the pool hands out nothing.</summary>
    public Func<SceneObject>? template { get; set; }

    public bool resetScale { get; set; }

    public bool resetRotation { get; set; }

    /// <summary>What was handed out since the last <see cref="Clear"/>, in that order.</summary>
    public IReadOnlyList<SceneObject> UsedObjects => usedObjects;

    /// <summary>The size of an instance, zero without a rectangle. One is made to be measured, and kept for use.</summary>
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

    /// <summary>Takes every instance back; they stay as they are until <see cref="HideNotUsed"/>.</summary>
    public void Clear()
    {
        // Last to first, so that a list which is built again gets each row back in its old place.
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
    /// Destroys every instance, so that the next ones come from the template. The game doesn't use it: a pool goes with
    /// its parent.
    /// </summary>
    public void DestroyObjectsFromPool()
    {
        Clear();
        notUsedObjects.ForEach(static free => free.Destroy());
        notUsedObjects.Clear();
    }

    /// <summary>
    /// A fresh instance that the pool doesn't count: it belongs to the caller. The game doesn't use it: it only lends.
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
