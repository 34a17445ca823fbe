using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Collects which objects to show and to hide, until <see cref="Complete"/> changes them.</summary>
public sealed class VisibilityHelper
{
    private readonly List<VisibilitySetting> visibilities = [];

    public void SetActive(SceneObject? go, bool isVisible)
    {
        if (!go.IsAlive())
        {
            return;
        }

        int known = visibilities.FindIndex(setting => setting.go == go);
        if (known < 0)
        {
            visibilities.Add(new VisibilitySetting(go, isVisible));
        }
        else
        {
            visibilities[known] = new VisibilitySetting(go, isVisible);
        }
    }

    public void SetActive(IEnumerable<SceneObject> objects, bool isVisible)
    {
        foreach (SceneObject go in objects)
        {
            SetActive(go, isVisible);
        }
    }

    /// <summary>Makes <see cref="Complete"/> restore the current visibility.</summary>
    public void SaveIsVisible(SceneObject? go) => SetActive(go, go is { ActiveSelf: true });

    public void SaveIsVisible(IEnumerable<SceneObject> objects)
    {
        foreach (SceneObject go in objects)
        {
            SaveIsVisible(go);
        }
    }

    public void Complete()
    {
        foreach (VisibilitySetting setting in visibilities)
        {
            VxUtil.SetActive(setting.go, setting.isVisible);
        }
    }

    public void Clear() => visibilities.Clear();

    private readonly record struct VisibilitySetting(SceneObject go, bool isVisible);
}
