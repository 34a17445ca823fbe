using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Covers the screen during the animation of a won board. A tap ends the animation.</summary>
public sealed class GameTapToContinueContainer : Component
{
    public Action? onTapped { get; private set; }

    public bool isTapped { get; set; }

    public void Show(Action? callback)
    {
        VxUtil.Show(this);
        onTapped = callback;
        isTapped = false;
    }

    public void Hide()
    {
        VxUtil.Hide(this);
        onTapped = null;
    }

    public void ButtonCallback_OnTap()
    {
        isTapped = true;
        onTapped?.Invoke();
    }
}
