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

    /// <param name="textureIncrement">In the order of their arrival; null for an empty list.</param>
    /// <param name="isFinished">Whether these are the last of the list.</param>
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

    /// <summary>Halts the list that is being fetched; the others wait until its request is stopped or removed.</summary>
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

    /// <summary>Goes on as far as it can without waiting. What a callback starts or stops is seen by the next round.</summary>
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

    /// <summary>True once the present increment is whole.</summary>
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

    /// <summary>A picture that is wanted, with the caller's own number for it.</summary>
    public sealed record TextureRequest(int textureSetId, string url);

    /// <summary>Without a texture when the download failed.</summary>
    public sealed record TextureResult(int textureSetId, Texture? texture);

    /// <summary>A list of pictures that is being fetched, and how far it has come.</summary>
    private sealed record Request(List<TextureRequest> request, OnIncrementComplete? incrementCallback)
    {
        public List<TextureResult>? result;
        public int currentIncrement;
    }
}
