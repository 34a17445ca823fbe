using System.Collections;
using Corvella.Engine;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>
/// Fills a leaderboard with invented players, for developers. The game doesn't use it: it shows no leaderboard.
/// </summary>
public sealed class VxLeaderboardsPopulation : Component
{
    public int level;
    public int startPid;
    public int endPid;
    public string? nameBase;
    public int startScore;
    public string updateCountry = "czech";

    /// <summary>Logs the nonce after it was used: then it is no longer secret.</summary>
    private static readonly VxServerRequestsBackend.OnComplete LogNonce = static request =>
    {
        if (request is UpdateRequest { nonce: { } nonce })
        {
            Host.Current.Log.Info($"Nonce: {nonce}");
        }
    };

    private int currentPid = -1;
    private OnComplete? onPopulationComplete;

    public delegate void OnComplete();

    public void UpdateLeaderboards(OnComplete? onComplete)
    {
        onPopulationComplete = onComplete;
        currentPid = currentPid < 0 ? startPid : currentPid + 1;
        UpdateRequest request = new(level, $"{nameBase}{currentPid}", updateCountry.ToLowerInvariant());
        request.SetScore(startScore);
        request.SetPid($"{currentPid}");
        Host.Current.Log.Info($"pid: {currentPid}, name: {nameBase}, level: {level}, score: {startScore}");
        Run(DoUpdateUser(request, onRequestComplete));
    }

    /// <summary>Sends the request with its invented player id. Only the nonce comes from the server.</summary>
    public IEnumerator DoUpdateUser(UpdateRequest request, VxServerRequestsBackend.OnComplete? onComplete) =>
        VxServerRequestsBackend.instance!.DoExecuteNonceRequest(
            request,
            LogNonce + UpdateRequest.LogOutcome + onComplete
        );

    public void onRequestComplete(ServerRequest request)
    {
        OnComplete? onComplete = onPopulationComplete;
        if (currentPid < endPid)
        {
            UpdateLeaderboards(onComplete);
            return;
        }

        (currentPid, onPopulationComplete) = (-1, null);
        onComplete?.Invoke();
    }
}
