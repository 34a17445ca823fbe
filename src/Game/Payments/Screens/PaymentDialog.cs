using Corvella.Framework;
using VxMatch3;

namespace Corvella.Payments;

/// <summary>
/// A payment screen on the screen stack. The back key closes the dialog, and so does clearing the stack.
/// </summary>
public abstract class PaymentDialog<T> : PaymentScreen<T>, IRemoveFromHistoryEventListener
    where T : PaymentDialog<T>, new()
{
    /// <summary>Whether the dialog is open. Unlike `Instance`, doesn't create the dialog.</summary>
    public static bool IsShown => InstanceOrNull is { IsOpen: true };

    public bool IsOpen { get; private set; }

    protected bool IsOnTop => NavigationManager.instance?.CurrentScreen == Object;

    public void OnRemovedFromNavigationHistory() => Close();

    protected override void OnWake()
    {
        Object.Add(new BackKey(OnBackKey));
        Object.SetActive(false);
    }

    /// <summary>Called when the player presses the close button or the back key.</summary>
    public abstract void OnCloseBtn();

    /// <summary>Called whenever the dialog closes.</summary>
    protected abstract void OnClosed();

    protected void Open()
    {
        if (!IsOpen)
        {
            IsOpen = true;
            NavigationManager.instance?.Push(this, isModal: true);
            Object.SetActive(true);
        }
    }

    protected void Close()
    {
        if (IsOpen)
        {
            IsOpen = false;
            OnClosed();
            NavigationManager.instance?.Remove(this);
            Object.SetActive(false);
        }
    }

    private void OnBackKey()
    {
        VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
        OnCloseBtn();
    }
}
