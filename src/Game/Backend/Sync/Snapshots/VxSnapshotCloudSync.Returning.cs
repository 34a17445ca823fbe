using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Backend;

/// <content>
/// Whoever comes back finds what was played on another computer meanwhile, on whatever screen the game was left, before
/// anything is built on the old state: the first use after an absence asks the server.
/// </content>
public sealed partial class VxSnapshotCloudSync
{
    /// <summary>In less, nobody gets to another computer, plays there and is back.</summary>
    private static readonly TimeSpan ShortestAbsence = TimeSpan.FromSeconds(10);

    private Vector2 lastPointer;
    private DateTime lastUse;

    /// <summary>When somebody came back, as long as the server hasn't answered since.</summary>
    private DateTime? backSince;

    /// <summary>
    /// Somebody has come back, and the server is about to tell what was played elsewhere. One that has just failed isn't
    /// worth a wait.
    /// </summary>
    public static bool isAnswerNear =>
        active
            is {
                backSince: not null,
                isSynchronizationInProgress: true,
                lastFinishedRequest: not { isSuccess: false }
            };

    protected override void Update()
    {
        InputState input = Host.Current.Input;
        bool isHeld = input.Pointers is [{ IsDown: true }, ..];
        Vector2 pointer = input.Pointers is [var first, ..] ? first.Position : lastPointer;
        if (isHeld || input.WentBack || pointer != lastPointer)
        {
            lastPointer = pointer;
            OnUse();
        }
    }

    protected override void OnFocus(bool focused)
    {
        if (focused)
        {
            OnUse();
        }
    }

    private void OnUse()
    {
        DateTime now = Host.Current.Clock.Now;
        bool isBack = (now - lastUse).Duration() > ShortestAbsence;
        if (isBack)
        {
            (backSince, isServerKnown) = (now, false);
        }

        lastUse = now;
        if (
            backSince is { } since
            && VxPlayerSettings.instance.canCloudSync
            && (!isSynchronizationInProgress || (isBack && pendingSyncRequests.Count == 0))
            && !isInConflict
            && (now - lastSyncTime).Duration().TotalSeconds >= PauseAfter(lastSyncTime - since)
        )
        {
            SynchronizeNow(HandleSyncRequestResult);
        }
    }

    /// <summary>A computer that has slept finds its network within seconds, and one that has none is left in peace.</summary>
    private static double PauseAfter(TimeSpan unanswered) =>
        Math.Min(unanswered.TotalSeconds, ConfigBase.instance.cloudSyncTimeDelayWhenRequestFails);
}
