using Corvella.Framework;
using VxMatch3;

namespace Corvella.Payments;

/// <summary>A payment screen that lies on the screen stack: the back key closes it, and so does whoever clears the stack.</summary>
public abstract class PaymentDialog<T> : PaymentScreen<T>, IRemoveFromHistoryEventListener
    where T : PaymentDialog<T>, new()
{
    /// <summary>Asking doesn't make it.</summary>
    public static bool IsShown => Made is { IsOpen: true };

    public bool IsOpen { get; private set; }

    protected bool IsOnTop => NavigationManager.instance?.CurrentScreen == Object;

    public void OnRemovedFromNavigationHistory() => Close();

    protected override void OnWake()
    {
        Object.Add(
            new BackKey(() =>
            {
                VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
                OnCloseBtn();
            })
        );
        Object.SetActive(false);
    }

    /// <summary>The player wants to leave.</summary>
    public abstract void OnCloseBtn();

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
}
