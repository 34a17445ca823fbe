using Corvella.Backend;
using Corvella.Persistence;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>The home is where the cloud sync gets its turn, and where what it brought is first seen.</content>
public sealed partial class DecorateRoomScreen
{
    private bool isProgressReplaced;

    /// <summary>The home is in front, and nothing is being loaded or said.</summary>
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

    /// <summary>Whoever comes back may have played on another computer meanwhile.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused && MayBeCovered())
        {
            VxSnapshotCloudSync.CallOnFocus(false);
            SyncIfDue();
        }
    }

    private bool MayBeCovered() => CanBeInterrupted && !confirmPurchasePanel.IsRunning && !variationPanel.IsRunning;

    private void SyncIfDue()
    {
        if (!VxSnapshotCloudSync.syncNeeded || Screens.CurrentScreen != Object)
        {
            return;
        }

        // No server may hold up the start. A good one has answered by the time the room is loaded.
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
