using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A look of a screen: which of its objects are seen and which aren't.</summary>
public sealed class VisualStyleSet
{
    /// <summary>In order; the last entry for an object holds.</summary>
    public List<ObjectStyle> objects { get; init; } = [];

    public void Apply()
    {
        foreach (ObjectStyle style in objects)
        {
            VxUtil.SetActive(style.visual, style.action == ObjectStyle.Action.Show);
        }
    }

    /// <summary>Records the look, so that several can be laid over each other before anything is switched.</summary>
    public void Apply(VisibilityHelper visibility)
    {
        foreach (ObjectStyle style in objects)
        {
            visibility.SetActive(style.visual, style.action == ObjectStyle.Action.Show);
        }
    }

    /// <summary>What becomes of one object.</summary>
    public readonly record struct ObjectStyle(ObjectStyle.Action action, SceneObject visual)
    {
        /// <summary>Seen or not.</summary>
        public enum Action
        {
            Show = 0,
            Hide = 1,
        }
    }
}
