using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A style of a screen: which of its objects are visible and which are hidden.</summary>
public sealed class VisualStyleSet
{
    /// <summary>The objects to show and to hide. If an object has several entries, the last one counts.</summary>
    public List<ObjectStyle> objects { get; init; } = [];

    public void Apply()
    {
        foreach (ObjectStyle style in objects)
        {
            VxUtil.SetActive(style.visual, style.action == ObjectStyle.Action.Show);
        }
    }

    /// <summary>
    /// Adds the style to <paramref name="visibility"/>, so that several styles can be combined before any object
    /// changes.
    /// </summary>
    public void Apply(VisibilityHelper visibility)
    {
        foreach (ObjectStyle style in objects)
        {
            visibility.SetActive(style.visual, style.action == ObjectStyle.Action.Show);
        }
    }

    /// <summary>An object that the style shows or hides.</summary>
    public readonly record struct ObjectStyle(ObjectStyle.Action action, SceneObject visual)
    {
        public enum Action
        {
            Show = 0,
            Hide = 1,
        }
    }
}
