using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>
/// Downloads lists of pictures, such as the faces on a leaderboard: one list after another, a few at a time. The game
/// doesn't use it: it shows no leaderboard.
/// </summary>
public sealed class VxFetchTextureIncremental : BehaviourSingletonInit<VxFetchTextureIncremental>
{
    public int texturesInOneIncrement = 4;
    public TimeSpan cacheTimeToLive = TimeSpan.FromHours(6);

    private readonly Dictionary<int, Request> requests = [];
    private readonly Queue<int> idTickets = [];
    private readonly List<(TextureRequest Wanted, HttpJob Job)> downloads = [];
    private int nextUnusedTicket;
    private int currentTicket = -1;
    private bool isHalted;
    private bool isAdvancing;

    /// <param name="textureIncrement">The pictures, in the order in which they arrived; null for an empty list.</param>
    /// <param name="isFinished">Whether these are the last pictures of the list.</param>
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

    /// <summary>
    /// Stops downloading the present list. The other lists wait until its request is stopped or removed.
    /// </summary>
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

    /// <summary>
    /// Continues until a download isn't finished. If a callback adds or stops a list, the next round of the loop
    /// notices that.
    /// </summary>
    private void Advance()
    {
        if (isAdvancing)
        {
            return;
        }

        isAdvancing = true;
        try
        {
            while (CurrentRequest() is { } request && !isHalted && Collect(request))
            {
                Deliver(request);
            }
        }
        finally
        {
            isAdvancing = false;
        }
    }

    private Request? CurrentRequest()
    {
        while (!requests.ContainsKey(currentTicket) && (currentTicket >= 0 || idTickets.Count > 0))
        {
            AbortDownloads();
            isHalted = false;
            currentTicket = idTickets.Count > 0 ? idTickets.Dequeue() : -1;
        }

        return requests.GetValueOrDefault(currentTicket);
    }

    /// <summary>Collects finished downloads; true when all pictures of the present group are there.</summary>
    private bool Collect(Request request)
    {
        List<TextureResult> result = request.result ??= StartIncrement(request);
        for (int i = 0; i < downloads.Count; i++)
        {
            (TextureRequest wanted, HttpJob job) = downloads[i];
            if (job.IsDone)
            {
                Texture? texture = job.Reply is { IsSuccess: true } reply ? PngPicture.Decode(reply.Body) : null;
                VxRequestCache.instance.Put(wanted.url, texture, cacheTimeToLive);
                result.Add(new TextureResult(wanted.textureSetId, texture));
                downloads.RemoveAt(i--);
            }
        }

        return downloads.Count == 0;
    }

    private List<TextureResult> StartIncrement(Request request)
    {
        List<TextureResult> known = [];
        int first = request.currentIncrement * texturesInOneIncrement;
        foreach (TextureRequest wanted in request.request.Skip(first).Take(texturesInOneIncrement))
        {
            if (VxRequestCache.instance.Get<Texture>(wanted.url) is { } texture)
            {
                known.Add(new TextureResult(wanted.textureSetId, texture));
            }
            else
            {
                downloads.Add((wanted, Host.Current.Network.Send(new HttpCall(wanted.url))));
            }
        }

        return known;
    }

    private void Deliver(Request request)
    {
        List<TextureResult>? result = request.request.Count > 0 ? request.result : null;
        request.result = null;
        bool isFinished = ++request.currentIncrement * texturesInOneIncrement >= request.request.Count;
        if (isFinished)
        {
            RemoveRequest(currentTicket);
        }

        request.incrementCallback?.Invoke(result, isFinished);
    }

    private void AbortDownloads()
    {
        downloads.ForEach(static download => download.Job.Abort());
        downloads.Clear();
    }

    /// <summary>A picture to download, with a number that the caller chooses.</summary>
    public sealed record TextureRequest(int textureSetId, string url);

    /// <summary>A downloaded picture; its texture is null if the download failed.</summary>
    public sealed record TextureResult(int textureSetId, Texture? texture);

    /// <summary>A list of pictures to download, and its progress.</summary>
    private sealed record Request(List<TextureRequest> request, OnIncrementComplete? incrementCallback)
    {
        public List<TextureResult>? result;
        public int currentIncrement;
    }
}
