using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>
/// Downloads lists of pictures: one list after another, and each list in small groups. The game doesn't use this class.
/// </summary>
public sealed class VxFetchTextureIncremental : BehaviourSingletonInit<VxFetchTextureIncremental>
{
    public int texturesInOneIncrement = 4;
    public TimeSpan cacheTimeToLive = TimeSpan.FromHours(6);

    private const int NoTicket = -1;

    /// <summary>The unfinished lists, by their tickets.</summary>
    private readonly Dictionary<int, Request> requests = [];

    /// <summary>The tickets of the lists that haven't begun yet.</summary>
    private readonly Queue<int> idTickets = [];
    private readonly List<(TextureRequest Wanted, HttpJob Job)> downloads = [];
    private int nextUnusedTicket;
    private int currentTicket = NoTicket;
    private bool isHalted;

    /// <summary>Whether <see cref="Advance"/> is running. A callback may call it again.</summary>
    private bool isAdvancing;

    /// <summary>Receives a group of pictures, or null for an empty list.</summary>
    public delegate void OnIncrementComplete(List<TextureResult>? textureIncrement, bool isFinished);

    public override void Init()
    {
        VxDebug.DebugLog("clear cache");
        Host.Current.Packages.Clear();
    }

    public int GetTicketForFetchTexturesQueue(List<TextureRequest> textures, OnIncrementComplete? callback)
    {
        VxDebug.DebugLog($"{textures.Count}");
        int ticket = nextUnusedTicket++;
        requests[ticket] = new Request(textures, callback);
        idTickets.Enqueue(ticket);
        Advance();
        return ticket;
    }

    public void StopRequest(int ticket)
    {
        RemoveRequest(ticket);
        Advance();
    }

    /// <summary>Stops the downloads of the current list. The next list waits until this one is removed.</summary>
    public void StopCoroutinesForTicket(int ticket)
    {
        if (ticket == currentTicket)
        {
            AbortDownloads();
            isHalted = true;
        }
    }

    public void RemoveRequest(int ticket) => requests.Remove(ticket);

    protected override void Update() => Advance();

    /// <summary>Delivers all groups that are complete. A callback may add or stop lists meanwhile.</summary>
    private void Advance()
    {
        if (isAdvancing)
        {
            return;
        }

        isAdvancing = true;
        try
        {
            Request? completed = FindCompleted();
            while (completed is not null)
            {
                Deliver(completed);
                completed = FindCompleted();
            }
        }
        finally
        {
            isAdvancing = false;
        }
    }

    /// <summary>Returns the current list if its next group is complete, else null.</summary>
    private Request? FindCompleted()
    {
        Request? request = SelectRequest();
        bool isComplete = request is not null && !isHalted && Collect(request);
        return isComplete ? request : null;
    }

    /// <summary>Returns the current list. If it was removed, begins the next list that wasn't.</summary>
    private Request? SelectRequest()
    {
        while (!requests.ContainsKey(currentTicket))
        {
            bool isIdle = currentTicket == NoTicket && idTickets.Count == 0;
            if (isIdle)
            {
                return null;
            }

            AbortDownloads();
            isHalted = false;

            // NoTicket makes isIdle true, which ends the loop.
            currentTicket = idTickets.Count > 0 ? idTickets.Dequeue() : NoTicket;
        }

        return requests[currentTicket];
    }

    /// <summary>Collects finished downloads. Returns whether the group is complete.</summary>
    private bool Collect(Request request)
    {
        List<TextureResult> result = request.result ??= StartIncrement(request);
        int i = 0;
        while (i < downloads.Count)
        {
            (TextureRequest wanted, HttpJob job) = downloads[i];
            if (!job.IsDone)
            {
                i++;
                continue;
            }

            Texture? texture = job.Reply is { IsSuccess: true } reply ? PngPicture.Decode(reply.Body) : null;
            VxRequestCache.instance.Put(wanted.url, texture, cacheTimeToLive);
            result.Add(new TextureResult(wanted.textureSetId, texture));
            downloads.RemoveAt(i);
        }

        return downloads.Count == 0;
    }

    /// <summary>Starts the downloads of a group. Returns the pictures that are in the cache.</summary>
    private List<TextureResult> StartIncrement(Request request)
    {
        List<TextureResult> cached = [];
        int first = request.currentIncrement * texturesInOneIncrement;
        foreach (TextureRequest wanted in request.textures.Skip(first).Take(texturesInOneIncrement))
        {
            if (VxRequestCache.instance.Get<Texture>(wanted.url) is { } texture)
            {
                cached.Add(new TextureResult(wanted.textureSetId, texture));
            }
            else
            {
                downloads.Add((wanted, Host.Current.Network.Send(new HttpCall(wanted.url))));
            }
        }

        return cached;
    }

    private void Deliver(Request request)
    {
        List<TextureResult>? result = request.textures.Count > 0 ? request.result : null;
        request.result = null;
        request.currentIncrement++;
        bool isFinished = request.currentIncrement * texturesInOneIncrement >= request.textures.Count;
        if (isFinished)
        {
            RemoveRequest(currentTicket);
        }

        request.callback?.Invoke(result, isFinished);
    }

    private void AbortDownloads()
    {
        downloads.ForEach(static download => download.Job.Abort());
        downloads.Clear();
    }

    /// <summary>A picture to download, with a number that the caller chooses.</summary>
    public sealed record TextureRequest(int textureSetId, string url);

    /// <summary>A downloaded picture. The texture is null if the download has failed.</summary>
    public sealed record TextureResult(int textureSetId, Texture? texture);

    /// <summary>A list of pictures to download, and its progress.</summary>
    private sealed record Request(List<TextureRequest> textures, OnIncrementComplete? callback)
    {
        /// <summary>The pictures of the current group. Null before its downloads start.</summary>
        public List<TextureResult>? result;
        public int currentIncrement;
    }
}
