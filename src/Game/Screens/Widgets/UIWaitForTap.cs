using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>"Tap to continue": covers its parent while a tap is waited for, and is gone with the tap.</summary>
public sealed class UIWaitForTap : Component
{
    public TapState tapState { get; private set; }

    /// <param name="hint">Tells the player to tap.</param>
    public static UIWaitForTap Create(SceneObject hint)
    {
        UIWaitForTap wait = new();
        Ui.Node("Tap", UiBox.Fill(), wait, new Button(wait.ButtonCallback_OnTap) { GivesWay = false }, hint)
            .SetActive(false);
        return wait;
    }

    public void Hide()
    {
        tapState = default;
        VxUtil.Hide(this);
    }

    public void OnTap(Action? onTap)
    {
        tapState = new TapState(isTapped: false, isWaitingForTap: true, onTap);
        VxUtil.Show(this);
    }

    /// <summary>A wait that the caller steps; hiding ends it too.</summary>
    public IEnumerator DoWaitForTap()
    {
        OnTap(null);
        while (tapState is { isWaitingForTap: true, isTapped: false })
        {
            yield return null;
        }
    }

    public void ButtonCallback_OnTap()
    {
        if (tapState is { isWaitingForTap: true, isTapped: false })
        {
            VxUtil.Hide(this);
            tapState = tapState with { isTapped = true };
            tapState.CallOnTap();
        }
    }

    /// <summary>How far the wait has come.</summary>
    public readonly record struct TapState(bool isTapped, bool isWaitingForTap, Action? onTap)
    {
        public void CallOnTap() => onTap?.Invoke();
    }
}
