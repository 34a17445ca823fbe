using System.Collections;
using Corvella.Persistence;
using VxMatch3;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>
/// Lets another account sign in. The former one's last changes go out first; and the game is the new one's only in the
/// step in which the server's answer for that one is there, with all that it holds. Whatever goes wrong until then, and a
/// game that is closed too, leaves everything as it was.
/// </summary>
public sealed class AccountChange(string facebookId, string appleId)
{
    public bool isSuccess { get; private set; }

    private static VxServerRequestsBackend Backend => VxServerRequestsBackend.instance!;

    private static VxPlayerSettings Player => VxPlayerSettings.instance;

    public IEnumerator Run()
    {
        VxSnapshotCloudSync? sync = VxSnapshotCloudSync.active;
        if (sync is not null && Player.AccountDigest is not null)
        {
            yield return sync.DoSendLastChanges();
            if (sync.haveLocalChanges)
            {
                yield break;
            }
        }

        IdRequest who = new() { fbIdForApp = IdRequest.NameOf(facebookId, appleId) };
        yield return Backend.DoExecuteRequest(who, null);
        if (!who.isSuccess)
        {
            yield break;
        }

        GetCloudSyncDataRequest saves = new() { pid = who.response!.pid! };
        if (sync is not null)
        {
            yield return Backend.DoExecuteNonceRequest(saves, null);
        }

        if (sync is null || VxSnapshotCloudSync.CanGoOnWith(saves))
        {
            Become(saves.pid);
            sync?.GoOnWith(saves);
            isSuccess = true;
        }
    }

    private void Become(string pid)
    {
        (Player.Model.facebookPlayerId, Player.Model.applePlayerId) = (facebookId, appleId);
        Player.canCloudSync = true;

        // In the same step, so that no reply for the former player is taken for the new one's.
        Backend.ResetCache();
        Backend.cachedPlayerId = pid;
    }
}
