using System.Collections;
using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <content>Scores and leaderboards of competitions. This game has no competitions.</content>
public sealed partial class VxServerRequestsBackend
{
    public void UpdateUser(UpdateRequest request, OnComplete? onComplete)
    {
        Host.Current.Log.Info("UpdateUser");
        Run(DoUpdateUser(request, onComplete));
    }

    public IEnumerator DoUpdateUser(UpdateRequest request, OnComplete? onComplete)
    {
        OnComplete logAndComplete = UpdateRequest.LogOutcome + onComplete;
        return WithPidAndNonce(request, logAndComplete);
    }

    public void GetCompetitionLeaderboards(LeaderboardsRequest request, OnComplete? onComplete) =>
        Ask("GetLeaderboards", request, onComplete);

    public void GetSegmentedCompetitionLeaderboards(SegmentedLeaderboardsRequest request, OnComplete? onComplete) =>
        Ask("GetLeaderboards", request, onComplete);

    public void GetPlayerPositionList(GetPlayerPositionsRequest request, OnComplete? onComplete) =>
        Ask("GetFriendProfiles", request, onComplete);

    public void GetActiveCompetition(ActiveCompetitionRequest request, OnComplete? onComplete) =>
        ExecuteRequest(request, onComplete);

    /// <summary>Reports a score.</summary>
    /// <param name="sR">The leaderboard's level.</param>
    /// <param name="n">The player's name.</param>
    /// <param name="c">The player's country.</param>
    public sealed class UpdateRequest(int sR, string n, string c) : ProtoRequestNonce<StatusMessage>
    {
        internal static readonly VxServerRequestsBackend.OnComplete LogOutcome = static request =>
            Host.Current.Log.Info($"Update success {request.status}");

        public int s;
        public string imageUrl = "";
        public int version = Constants.leadVersion;
        public int rank2;
        public string? room;

        public void SetScore(int score) => s = score;

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.updateUrlPath)
                .addParams("sR", sR)
                .addParams("c", c)
                .addParams("nonce", nonce)
                .addParams("rank2", rank2)
                .addParams("lv", version)
                .addParamsIfSet("n", n)
                .addParamsIfSet("s", s)
                .addParamsIfSet("image", imageUrl)
                .addParamsIfSet("room", room);
    }

    /// <summary>Asks for the best players on a leaderboard, and for those with a rank near the player's.</summary>
    public abstract class StandingsRequest<T> : ProtoRequestPid<T>
        where T : class, new()
    {
        public int sR;
        public string? country;
        public string? distAroundPlayer;
        public int topEntries;
        public string? leadTotalEntries;

        protected UrlBuilder Standings(string path, string? format = null) =>
            ForPlayer(path)
                .addParams("sR", sR)
                .addParams("country", country)
                .addParamsIfSet("res", format)
                .addParams("distAroundPlayer", distAroundPlayer)
                .addParams("topEntries", topEntries);
    }

    /// <summary>
    /// Asks for the leaderboards of a competition. If <see cref="comp"/> or <see cref="e"/> is negative, the server
    /// chooses.
    /// </summary>
    public abstract class CompetitionRequest<T> : StandingsRequest<T>
        where T : class, new()
    {
        public int comp;
        public int e;
        public int version;

        protected UrlBuilder InCompetition(UrlBuilder url) =>
            url.addParams("leadTotalEntries", leadTotalEntries)
                .addParams("lv", version)
                .addParamsIfSet("comp", comp)
                .addParamsIfSet("e", e);
    }

    /// <summary>Asks for the leaderboards of a competition.</summary>
    public sealed class LeaderboardsRequest : CompetitionRequest<Lead>
    {
        protected override UrlBuilder Address() => InCompetition(Standings(Constants.leadUrlPath, format: "protobuf"));
    }

    /// <summary>Asks for the leaderboards of a competition, divided into segments.</summary>
    public sealed class SegmentedLeaderboardsRequest : CompetitionRequest<CombinationLeads>
    {
        protected override UrlBuilder Address() => InCompetition(SegmentedStandings());

        private UrlBuilder SegmentedStandings() =>
            Standings(Constants.getSegmentedLeaderboards, format: "protobuf")
                .addParams("maxEntriesPerLead", Constants.maxEntriesPerLead);
    }

    /// <summary>Asks for the ranks of some players.</summary>
    public sealed class GetPlayerPositionsRequest : ProtoRequestPid<PlayerPositions>
    {
        public string? data;

        protected override string Body => data ?? "";

        public void AddData(PlayerPositions players) => data = ProtoIO.SerializeToByte64(players);

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.getPlayerPositionList).addParams("res", "protobuf");
    }

    /// <summary>
    /// Asks for the active competition. The cache keeps the calculated end, because the reply contains only the
    /// remaining time.
    /// </summary>
    public sealed class ActiveCompetitionRequest : ProtoRequest<CompetitionMessage>
    {
        public DateTime endTime;

        public TimeSpan timeSpanTillEndOfCompetition => endTime - Host.Current.Clock.Now;

        public override void ParseResponse(byte[] bytes)
        {
            base.ParseResponse(bytes);
            endTime = GetDateTimeCompEnd(response?.compEndTimestamp ?? 0);
        }

        public override void CacheResults(HttpJob query) =>
            VxRequestCache.instance.Put(GetCacheKey(query.Call.Address), this, timeSpanTillEndOfCompetition);

        public override bool TryGetFromMemoryCache(string url)
        {
            if (VxRequestCache.instance.Get<ActiveCompetitionRequest>(GetCacheKey(url)) is not { } kept)
            {
                return false;
            }

            endTime = kept.endTime;
            response = kept.response;
            return true;
        }

        protected override UrlBuilder Address() => At(Constants.getActiveCompetitionUrlPath).addParams("app", app);
    }
}
