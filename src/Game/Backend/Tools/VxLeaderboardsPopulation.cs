using System.Collections;
using Corvella.Engine;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>
/// For developers: fills a leaderboard with made-up players, one after another. The game doesn't use it: it shows no
/// leaderboard.
/// </summary>
public sealed class VxLeaderboardsPopulation : Component
{
    public int level;
    public int startPid;
    public int endPid;
    public string? nameBase;
    public int startScore;
    public string updateCountry = "czech";

    /// <summary>Once the nonce has been used, when it is of no worth to anybody.</summary>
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

    /// <summary>The made-up id goes out as it is; only the nonce is fetched.</summary>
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
