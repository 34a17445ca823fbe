using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Covers a screen while it waits. The game doesn't use it: the home covers itself.</summary>
public sealed class LoadingPanel : Component
{
    public void Show(bool isShown) => VxUtil.SetActive(this, isShown);
}
