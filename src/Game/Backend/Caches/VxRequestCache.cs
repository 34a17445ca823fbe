using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>Keeps replies and pictures in memory for a limited time.</summary>
public sealed class VxRequestCache : Singleton<VxRequestCache>
{
    private readonly Dictionary<string, CachedRequest> cache = [];

    public void Put(string key, object? cachedObject, TimeSpan timeToLive)
    {
        if (cachedObject is not null)
        {
            cache[key] = new CachedRequest(Host.Current.Clock.Now + timeToLive, cachedObject);
            VxDebug.DebugLog($"CACHE MEM-PUT: {WebAddress.WithoutQuery(key)} time to live {timeToLive}");
        }
    }

    public T? Get<T>(string key)
        where T : class
    {
        VxDebug.DebugLog($"CACHE MEM-GET: {WebAddress.WithoutQuery(key)}");
        if (!cache.TryGetValue(key, out CachedRequest? entry))
        {
            return null;
        }

        bool isExpired = Host.Current.Clock.Now > entry.expireTime;
        VxDebug.DebugLog($"Cache Hit: {WebAddress.WithoutQuery(key)}, expired {isExpired}");
        if (isExpired)
        {
            cache.Remove(key);
            return null;
        }

        return entry.cachedObject as T;
    }

    public void Clear() => cache.Clear();

    /// <summary>A reply or picture, and the time when it expires.</summary>
    private sealed record CachedRequest(DateTime expireTime, object cachedObject);
}
