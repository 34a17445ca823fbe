using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Covers a screen that is loading. Unused: the home screen covers itself.</summary>
public sealed class LoadingPanel : Component
{
    public void Show(bool isShown) => VxUtil.SetActive(this, isShown);
}
