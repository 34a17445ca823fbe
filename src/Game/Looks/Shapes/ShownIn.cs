using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Shows a widget only in wide windows, or only in upright windows.</summary>
public sealed class ShownIn(bool isWide, SceneObject widget) : Component, IFollowsShape
{
    public void Follow(ScreenShape shape) => widget.SetActive(shape.IsWide == isWide);
}
