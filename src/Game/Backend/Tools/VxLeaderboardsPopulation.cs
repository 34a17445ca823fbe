using System.Collections;
using Corvella.Engine;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>Fills a leaderboard with invented players, for developers. The game doesn't use this class.</summary>
public sealed class VxLeaderboardsPopulation : Component
{
    public int level;
    public int startPid;
    public int endPid;
    public string? nameBase;
    public int startScore;
    public string updateCountry = "czech";

    /// <summary>Logs the nonce, which is no longer secret after the request.</summary>
    private static readonly VxServerRequestsBackend.OnComplete LogNonce = static request =>
    {
        if (request is UpdateRequest { nonce: { } nonce })
        {
            Host.Current.Log.Info($"Nonce: {nonce}");
        }
    };

    /// <summary>The id of the last player, or -1 before the first.</summary>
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

    /// <summary>Sends the request with its invented player id. Gets only the nonce from the server.</summary>
    public IEnumerator DoUpdateUser(UpdateRequest request, VxServerRequestsBackend.OnComplete? onComplete)
    {
        VxServerRequestsBackend.OnComplete logAndComplete = LogNonce + UpdateRequest.LogOutcome + onComplete;
        return VxServerRequestsBackend.instance!.DoExecuteNonceRequest(request, logAndComplete);
    }

    public void onRequestComplete(ServerRequest request)
    {
        OnComplete? onComplete = onPopulationComplete;
        if (currentPid < endPid)
        {
            UpdateLeaderboards(onComplete);
            return;
        }

        currentPid = -1;
        onPopulationComplete = null;
        onComplete?.Invoke();
    }
}
