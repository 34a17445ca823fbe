using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>
/// The client of the game's backend. It knows the player's id, and runs requests together with what has to come before
/// them. Every operation calls back once, with its request, whatever became of that.
/// </summary>
public sealed partial class VxServerRequestsBackend : BehaviourSingletonInit<VxServerRequestsBackend>
{
    /// <summary>In seconds: no time that a server names is taken to be farther from now, since a date has its limits.</summary>
    private const double Century = 100.0 * 365 * 24 * 3600;

    private const string storageFilename = "backendStorage.bytes";

    private RequestsBackendStorage storage = new();

    /// <summary>Confirmed by the server since the game started.</summary>
    private string memoryCachedPlayerId = "";

    /// <summary>How far this computer's clock is behind the server's, as far as that has made a difference.</summary>
    private TimeSpan clockError;

    /// <summary>The same as the last reply told it: a clock that is half a day off is refused by nobody.</summary>
    private TimeSpan latestError;

    public delegate void OnComplete(ServerRequest request);

    /// <summary>The only credential that the server asks for: it never goes into a log.</summary>
    public string cachedPlayerId
    {
        get => memoryCachedPlayerId.Length > 0 ? memoryCachedPlayerId : storage.lastKnownPid ?? "";
        set
        {
            storage.lastKnownPid = memoryCachedPlayerId = value;
            Save();
        }
    }

    /// <summary>In UTC, and this computer's own until the server has told otherwise.</summary>
    public static DateTime ServerTime => Host.Current.Clock.UtcNow + (instance?.latestError ?? default);

    public static DateTime GetDateTimeCompEnd(long seconds) =>
        Host.Current.Clock.Now.AddSeconds(Math.Clamp(seconds, -Century, Century));

    public override void Init()
    {
        if (ProtoIO.LoadFromFile(storageFilename, out RequestsBackendStorage? loaded))
        {
            storage = loaded;
        }
        else
        {
            Save();
        }
    }

    public void Save() => ProtoIO.SaveToFile(storageFilename, storage);

    /// <summary>Forgets who the player is, and all that was answered to that player.</summary>
    public void ResetCache()
    {
        cachedPlayerId = "";
        VxRequestCache.instance.Clear();
        VxRequestFileCache.instance.Clear();
    }

    /// <summary>Asks the server until it has answered once; while it doesn't, the id of earlier days serves.</summary>
    public IEnumerator GetPlayerId(OnComplete? onComplete)
    {
        if (ConfigBase.instance.isFakePlayerIdOn)
        {
            memoryCachedPlayerId = ConfigBase.instance.playerId!;
            Host.Current.Log.Info("USING FAKE ID");
        }

        IdRequest request = new();
        while (memoryCachedPlayerId.Length == 0 && request.status == ServerRequest.RequestStatus.NotSent)
        {
            for (IEnumerator asking = request.RequestCoroutine(); asking.MoveNext(); )
            {
                yield return null;
            }

            if (!request.isForPresentAccount)
            {
                // The player has signed in meanwhile: this is somebody else's id.
                request = new IdRequest();
            }
        }

        if (request.isSuccess && memoryCachedPlayerId.Length == 0)
        {
            cachedPlayerId = request.response!.pid!;
        }
        else if (!request.isSuccess && cachedPlayerId.Length > 0)
        {
            request.response = new Pid { pid = cachedPlayerId };
            request.status = ServerRequest.RequestStatus.Success;
        }

        onComplete?.Invoke(request);
    }

    /// <summary>
    /// True when a request was refused and this computer's clock is far off, of which its owner may know nothing: a
    /// request by the server's time may fare better.
    /// </summary>
    private bool LearnTime(HttpReply? reply)
    {
        if (reply is not { Date: { } serverTime })
        {
            return false;
        }

        double seconds = (serverTime.UtcDateTime - Host.Current.Clock.UtcNow).TotalSeconds;
        latestError = TimeSpan.FromSeconds(Math.Clamp(seconds, -Century, Century));
        bool isNews = reply.StatusCode == 403 && (latestError - clockError).Duration() > TimeSpan.FromMinutes(1);
        clockError = isNews ? latestError : clockError;
        return isNews;
    }
}
