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
        && !IsEndingPlayed
        && TalkingDialog.instance is not { isActive: true };

    protected override void Wake()
    {
        base.Wake();
        FileIOChanges.instance.OnChange(() => isProgressReplaced = true);
    }

    protected override void OnPause(bool paused)
    {
        if (paused && CanBeInterrupted && !confirmPurchasePanel.IsRunning && !variationPanel.IsRunning)
        {
            VxSnapshotCloudSync.CallOnFocus(false);
            HandOverToSync();
        }
    }

    /// <summary>True if the sync screen has come up; the home is shown anew when it leaves.</summary>
    private bool HandOverToSync()
    {
        if (
            !VxSnapshotCloudSync.syncNeeded
            || Screens.CurrentScreen != Object
            || SyncGameScreen.instance is not { } sync
        )
        {
            return false;
        }

        // No server may hold up the start. A good one has answered by the time the room is loaded.
        if (VxSnapshotCloudSync.active is { hasSyncedSinceStart: false })
        {
            SyncGameScreen.SynchronizeUnseen();
            return false;
        }

        sync.SynchronizeNow();
        return true;
    }

    private void ShowReplacedProgress()
    {
        if (isProgressReplaced && (CanBeInterrupted || (IsEndingOutdated && Screens.CurrentScreen == Object)))
        {
            Init();
        }
    }
}
