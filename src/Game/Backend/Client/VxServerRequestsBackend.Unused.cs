using System.Collections;
using Corvella.Engine;

namespace Corvella.Backend;

/// <content>Methods that the game doesn't use.</content>
public sealed partial class VxServerRequestsBackend
{
    public void ExecuteGetPlayerId(OnComplete? onComplete) => Run(GetPlayerId(onComplete));

    public IEnumerator GetFacebookLogin(OnComplete? onComplete)
    {
        Host.Current.Log.Info("GetFacebookLogin");
        FacebookLoginRequest login = new();
        return DoRequest(login, OnLogin);

        void OnLogin(ServerRequest _)
        {
            string? pid = login.isSuccess ? login.response?.pid : null;
            if (!string.IsNullOrEmpty(pid))
            {
                Host.Current.Log.Info("Caching player id");
                cachedPlayerId = pid;
            }

            onComplete?.Invoke(login);
        }
    }

    public void ExecuteRequestWithPid<T>(ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new() => Run(DoExecuteRequestWithPid(request, onComplete));

    public void ExecuteRequestWithNonce(ServerRequest request, OnComplete? onComplete) =>
        Run(DoExecuteNonceRequest(request, onComplete));

    public void ExecuteRequestAllInterfacesRequest(ServerRequest request, OnComplete? onComplete) =>
        Run(DoExecuteAllInterfacesRequest(request, onComplete));

    public IEnumerator DoExecuteRequestWithPid<T>(ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new() => Send(request, Needs.PlayerId, onComplete);

    public IEnumerator DoExecuteAllInterfacesRequest(ServerRequest request, OnComplete? onComplete) =>
        Send(request, Needs.PlayerId | Needs.Nonce, onComplete, canMissNeeds: true);

    public IEnumerator CallWhenRequestComplete(ServerRequest? request, Action<ServerRequest?> callback)
    {
        return RunAndReturn(Wait());

        IEnumerator Wait()
        {
            while (request?.status == ServerRequest.RequestStatus.NotSent)
            {
                yield return null;
            }

            callback(request);
        }
    }

    /// <summary>Sends a request with the player's id.</summary>
    private void Ask<T>(string logLine, ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new()
    {
        Host.Current.Log.Info(logLine);
        ExecuteRequestWithPid(request, onComplete);
    }

    /// <summary>Does the same as <see cref="Ask{T}"/>, and caches the reply in memory.</summary>
    private void AskWithCache<T>(string logLine, TimeSpan time, ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new()
    {
        request.cache = CacheStategy.GetFromCache;
        request.cacheTimeToLive = time;
        Ask(logLine, request, onComplete);
    }
}
