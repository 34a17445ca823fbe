using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>
/// Covers a screen while it waits for something. The game doesn't use it: the home covers itself while it loads.
/// </summary>
public sealed class LoadingPanel : Component
{
    public void Show(bool isShown) => VxUtil.SetActive(this, isShown);
}
