using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <content>What the server's answer means, and what is done about it.</content>
public sealed partial class VxSnapshotCloudSync
{
    private const int MostRefusalsInARow = 5;

    private int refusalsInARow;

    /// <summary>How the server's snapshot stands to the device's.</summary>
    private enum Verdict
    {
        /// <summary>The server holds nothing of this player.</summary>
        Empty,

        /// <summary>The server holds what the request named.</summary>
        Agreed,

        /// <summary>Only the server's side has moved since the base.</summary>
        Behind,

        /// <summary>Only the device's side has, though the server's version is a newer one.</summary>
        Ahead,

        /// <summary>Both have.</summary>
        Conflict,

        /// <summary>No snapshot that could be weighed.</summary>
        Nonsense,
    }

    /// <summary>Whether the server has told what it holds of a player, be it nothing.</summary>
    public static bool CanGoOnWith(CloudSyncRequest request) =>
        request is { isSuccess: true, response: { } saves }
        && (
            string.IsNullOrEmpty(saves.snapshotGUID) || (HasSoundVersion(saves) && Snapshot.OfServer(saves) is not null)
        );

    /// <summary>Another player has signed in, of whom the server holds this.</summary>
    public void GoOnWith(CloudSyncRequest request)
    {
        state.BelongTo(request.pid);
        request.SetVersionInfo(state.BaseVersion, state.LocalGuid);
        (lastFinishedRequest, isServerKnown) = (request, true);
        HandleSyncRequestResult(request);
    }

    public void HandleSyncRequestResult(ServerRequest request)
    {
        Host.Current.Log.Info("on cloud sync finished");
        MarkSynced();
        if (request is CloudSyncRequest { isSuccess: true, response: { } reply } finished)
        {
            Apply(finished, reply);
        }

        HandlePendingRequests();
        if (conflict is { isResolved: false } open && ConflictResolverBase.instance?.ResolveConflict(open) != true)
        {
            onConflict?.Invoke(open);
        }
    }

    /// <summary>The server's files replace the device's, and every store loads its own again.</summary>
    public void ResolveConflictTakeTheirs(CloudSyncData serverData)
    {
        // A file that the server lacks stays as it is, but not for another player.
        Snapshot? theirs = state.IsOfAnotherAccount
            ? Snapshot.OfServer(serverData, ConflictResolverBase.instance!.FilesToSync()!)
            : Snapshot.OfServer(serverData);
        if (theirs is null)
        {
            GiveUp("The server's progress can't be taken over.");
            return;
        }

        refusalsInARow = 0;
        theirs.Replace();
        state.Adopt(serverData, theirs);
        ConflictResolverBase.instance?.OnConflict();
        Reload();
    }

    /// <summary>The device's files are uploaded over the server's.</summary>
    public void ResolveConflictTakeMine(CloudSyncData serverData)
    {
        UploadOver(serverData);
        Reload();
    }

    /// <summary>The next upload needs a version after it that the server accepts.</summary>
    private static bool HasSoundVersion(CloudSyncData reply) => reply.snapshotId is >= 0 and < int.MaxValue - 1;

    private static void Reload()
    {
        VxNotificationCenter.instance?.Broadcast(MESSAGE_CONFLICT_RESOLVED);
        ConfigBase.SetAudioMixerValues(VxPlayerSettings.instance.isMusicOff, VxPlayerSettings.instance.isSoundFXOff);
    }

    /// <summary>Puts the server's copies of some saves in the place of the device's.</summary>
    private bool TakeBack(CloudSyncData serverData, List<string> names)
    {
        if (names.Count == 0)
        {
            return true;
        }

        Snapshot.KeepAsideWhatCanBeRead(syncFileIO);
        if (Snapshot.OfServer(serverData, names) is not { } lost)
        {
            GiveUp("The lost saves can't be taken back from the server.");
            return false;
        }

        lost.Replace();
        UpdateSnapshot();
        Reload();
        return true;
    }

    /// <summary>A save that can't be read, and that its owner seldom writes, would hold up every upload until then.</summary>
    private void ReplaceUnreadable(CloudSyncData serverData) => TakeBack(serverData, Snapshot.Unreadable(syncFileIO));

    private void Apply(CloudSyncRequest request, CloudSyncData reply)
    {
        Log log = Host.Current.Log;
        if (request.pid != VxServerRequestsBackend.instance?.cachedPlayerId)
        {
            GiveUp("The reply is for the player who was signed in before.");
            return;
        }

        log.Info(
            $"Accepted version {state.BaseVersion}, asked with {request.snapshotId}, answered with {reply.snapshotId}"
        );
        switch (Judge(request, reply))
        {
            case Verdict.Empty:
                log.Info("not in conflict");
                ReplaceUnreadable(reply);
                state.AcceptEmptyServer(
                    request is GetCloudSyncDataRequest && HasSoundVersion(reply)
                        ? reply.snapshotId
                        : SnapshotState.NoVersion
                );
                Upload();
                break;
            case Verdict.Agreed:
                log.Info("not in conflict");
                refusalsInARow = 0;
                state.Accept(
                    reply,
                    Snapshot.OfServer(reply.files.Count > 0 ? reply : request.GetRequestData() ?? reply)
                );
                break;
            case Verdict.Behind:
                log.Info("shouldTakeNewServerVesion");
                CatchUp(reply);
                break;
            case Verdict.Ahead:
                log.Info("not in conflict");
                UploadOver(reply);
                break;
            case Verdict.Conflict:
                log.Info("is in conflict");
                conflict?.CancelConflict();
                conflict = new CloudSyncConflict(this, request);
                break;
            default:
                GiveUp("The server's progress can't be read.");
                break;
        }
    }

    /// <summary>
    /// Names only tell that files were written, so the contents decide who has moved: a computer that was merely
    /// switched on must not win a tie against the one that was played on.
    /// </summary>
    private Verdict Judge(CloudSyncRequest request, CloudSyncData reply)
    {
        if (string.IsNullOrEmpty(reply.snapshotGUID))
        {
            // One that merely says nothing seems to name version 0, and may want that one first.
            return request is UpdateCloudSyncDataRequest { snapshotId: <= 0 } ? Verdict.Nonsense : Verdict.Empty;
        }

        if (!HasSoundVersion(reply))
        {
            return Verdict.Nonsense;
        }

        if (reply.snapshotGUID == request.snapshotGUID)
        {
            return Verdict.Agreed;
        }

        if (Snapshot.OfServer(reply) is not { } theirs)
        {
            return Verdict.Nonsense;
        }

        if (state.WasSentFromHere(reply.snapshotGUID, theirs))
        {
            return Verdict.Ahead;
        }

        return state.IsBase(TakeStock()) && !state.IsSetBack(reply) ? Verdict.Behind
            : state.IsBase(theirs) || state.IsBaseByName(reply) ? Verdict.Ahead
            : Verdict.Conflict;
    }

    private void CatchUp(CloudSyncData serverData)
    {
        // As when the game was reset on another computer, perhaps by mistake.
        if (ConflictResolverBase.instance?.IsSetback(serverData) == true)
        {
            Snapshot.KeepAsideWhatCanBeRead(syncFileIO);
        }

        ResolveConflictTakeTheirs(serverData);
    }

    private void UploadOver(CloudSyncData serverData)
    {
        ReplaceUnreadable(serverData);
        state.AcceptBelow(serverData, Snapshot.OfServer(serverData));
        Upload();
    }

    private void Upload()
    {
        if (++refusalsInARow < MostRefusalsInARow)
        {
            SynchronizeNow(HandleSyncRequestResult);
        }
        else
        {
            refusalsInARow = 0;
            GiveUp("The server refuses every upload.");
        }
    }

    /// <summary>Counts the last request as failed, so that the next one waits the long delay.</summary>
    private void GiveUp(string reason)
    {
        Host.Current.Log.Warning(reason);
        lastFinishedRequest?.Fail(reason);
        isServerKnown = false;
    }
}
