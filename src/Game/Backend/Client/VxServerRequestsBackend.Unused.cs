using System.Collections;
using Corvella.Engine;

namespace Corvella.Backend;

/// <content>
/// The game doesn't use these: it asks the server only for the player's id (<see cref="GetPlayerId"/>) and for cloud
/// saves (<see cref="GetCSData"/>, <see cref="UpdateCSData"/>).
/// </content>
public sealed partial class VxServerRequestsBackend
{
    public void ExecuteGetPlayerId(OnComplete? onComplete) => Run(GetPlayerId(onComplete));

    public IEnumerator GetFacebookLogin(OnComplete? onComplete)
    {
        Host.Current.Log.Info("GetFacebookLogin");
        FacebookLoginRequest login = new();
        return DoRequest(
            login,
            _ =>
            {
                if (login is { isSuccess: true, response.pid: { Length: > 0 } pid })
                {
                    Host.Current.Log.Info("Caching player id");
                    cachedPlayerId = pid;
                }

                onComplete?.Invoke(login);
            }
        );
    }

    public void ExecuteRequestWithPid<T>(ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new() => Run(DoExecuteRequestWithPid(request, onComplete));

    public void ExecuteRequestWithNonce(ServerRequest request, OnComplete? onComplete) =>
        Run(DoExecuteNonceRequest(request, onComplete));

    public void ExecuteRequestAllInterfacesRequest(ServerRequest request, OnComplete? onComplete) =>
        Run(DoExecuteAllInterfacesRequest(request, onComplete));

    public IEnumerator DoExecuteRequestWithPid<T>(ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new() => Send(request, Before.PlayerId, onComplete);

    public IEnumerator DoExecuteAllInterfacesRequest(ServerRequest request, OnComplete? onComplete) =>
        Send(request, Before.PlayerId | Before.Nonce | Before.Anyway, onComplete);

    public IEnumerator CallWhenRequestComplete(ServerRequest? request, Action<ServerRequest?> callback)
    {
        return Started(Wait());

        IEnumerator Wait()
        {
            while (request?.status == ServerRequest.RequestStatus.NotSent)
            {
                yield return null;
            }

            callback(request);
        }
    }

    private void Ask<T>(string logLine, ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new()
    {
        Host.Current.Log.Info(logLine);
        ExecuteRequestWithPid(request, onComplete);
    }

    private void AskOrRemember<T>(string logLine, TimeSpan time, ProtoRequestPid<T> request, OnComplete? onComplete)
        where T : class, new()
    {
        request.cache = CacheStategy.GetFromCache;
        request.cacheTimeToLive = time;
        Ask(logLine, request, onComplete);
    }
}
