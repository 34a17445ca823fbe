using Corvella.Backend;
using Corvella.Persistence;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>Starts cloud syncs from the home, and shows the progress that they bring.</content>
public sealed partial class DecorateRoomScreen
{
    private bool isProgressReplaced;

    /// <summary>Whether the home is in front, no room is loading, and nobody speaks.</summary>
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

    /// <summary>Syncs when the player returns, perhaps from another computer.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused && MayBeCovered())
        {
            VxSnapshotCloudSync.CallOnFocus(pause: false);
            SyncIfDue();
        }
    }

    /// <summary>
    /// Whether another screen can open. Unlike <see cref="CanBeInterrupted"/>, false while the player buys or changes
    /// an item.
    /// </summary>
    private bool MayBeCovered() => CanBeInterrupted && !confirmPurchasePanel.IsRunning && !variationPanel.IsRunning;

    private void SyncIfDue()
    {
        if (!VxSnapshotCloudSync.syncNeeded || Screens.CurrentScreen != Object)
        {
            return;
        }

        // The first sync runs in the background, so that the start doesn't wait for the server.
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
