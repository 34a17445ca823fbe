using Corvella.Backend;
using Corvella.Persistence;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>Starts the cloud sync from the home, and shows the progress that the sync has brought.</content>
public sealed partial class DecorateRoomScreen
{
    private bool isProgressReplaced;

    /// <summary>Whether the home is in front, and nothing is being loaded or said.</summary>
    private bool CanBeInterrupted =>
        Screens.CurrentScreen == Object
        && !IsLoading
        && !animationEnumerator.IsRunning
        && TalkingDialog.instance is not { isActive: true };

    protected override void Wake()
    {
        base.Wake();
        FileIOChanges.instance.OnChange(() => isProgressReplaced = true);
    }

    /// <summary>Syncs when the player returns to the window, since they may have played on another computer.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused && MayBeCovered())
        {
            VxSnapshotCloudSync.CallOnFocus(pause: false);
            SyncIfDue();
        }
    }

    /// <summary>Whether another screen can open now: the player isn't buying or changing an item either.</summary>
    private bool MayBeCovered() => CanBeInterrupted && !confirmPurchasePanel.IsRunning && !variationPanel.IsRunning;

    private void SyncIfDue()
    {
        if (!VxSnapshotCloudSync.syncNeeded || Screens.CurrentScreen != Object)
        {
            return;
        }

        // The first sync is unseen, so that the start doesn't wait for a server.
        if (VxSnapshotCloudSync.active is { hasSyncedSinceStart: false })
        {
            SyncGameScreen.SynchronizeUnseen();
        }
        else
        {
            SyncGameScreen.instance?.SynchronizeNow(MayBeCovered);
        }
    }

    private void ShowReplacedProgress()
    {
        if (isProgressReplaced && CanBeInterrupted)
        {
            Init();
        }
    }
}
