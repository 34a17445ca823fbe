using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Covers the screen while a won board's bonus coins are counted. A tap skips the rest.</summary>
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
