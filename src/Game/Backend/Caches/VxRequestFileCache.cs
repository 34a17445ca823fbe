using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>Keeps replies in a file for a limited time.</summary>
public sealed class VxRequestFileCache : SingletonInit<VxRequestFileCache>
{
    private const string filename = "requestFileCache.bytes";

    private RequestCache cache = new();

    public int Count => requests.Count;

    private List<RequestCache.Request> requests => cache.requests ??= [];

    public override void Init()
    {
        if (ProtoIO.LoadFromFile(filename, out RequestCache? loaded))
        {
            cache = loaded;
        }
        else
        {
            Clear();
        }
    }

    public void Put(string key, byte[] bytes, TimeSpan timeToLive)
    {
        VxDebug.DebugLog($"CACHE FILE-PUT: {WebAddress.WithoutQuery(key)}");
        RequestCache.Request? entry = GetRequest(key);
        if (entry is null)
        {
            entry = new RequestCache.Request { key = key };
            requests.Add(entry);
        }

        entry.bytesString = Convert.ToBase64String(bytes);
        entry.ticksToExpire = (Host.Current.Clock.Now + timeToLive).Ticks;
        Save();
    }

    public T? Get<T>(string key)
        where T : class
    {
        VxDebug.DebugLog($"CACHE FILE-GET: {WebAddress.WithoutQuery(key)}");
        if (GetRequest(key) is not { } entry)
        {
            return null;
        }

        bool isExpired = Host.Current.Clock.Now.Ticks >= entry.ticksToExpire;
        VxDebug.DebugLog($"Cache Hit: {WebAddress.WithoutQuery(key)}, expired {isExpired}");
        if (isExpired)
        {
            requests.Remove(entry);
            Save();
            return null;
        }

        // T must be byte[].
        return Base64Text.Decode(entry.bytesString) as T;
    }

    public RequestCache.Request? GetRequest(string key) => requests.Find(request => request.key == key);

    public void Clear()
    {
        cache = new RequestCache();
        Save();
    }

    public void Save() => ProtoIO.SaveToFile(filename, cache);
}
