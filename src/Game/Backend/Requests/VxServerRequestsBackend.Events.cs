using System.Collections;
using Corvella.Engine;
using ProtoModels;

namespace Corvella.Backend;

/// <content>Scores and leaderboards of online events. This game has no online events.</content>
public sealed partial class VxServerRequestsBackend
{
    public void GetEventsLeaderboards(EventLeadRequest request, OnComplete? onComplete) =>
        Ask("Get Events Leaderboards", request, onComplete);

    public void UpdateEventsLeaderboards(EventScoreUpdateRequest request, OnComplete? onComplete) =>
        Run(DoUpdateEventsLeaderboards(request, onComplete));

    public IEnumerator DoUpdateEventsLeaderboards(EventScoreUpdateRequest request, OnComplete? onComplete) =>
        WithPidAndNonce(request, onComplete);

    public void UploadLeadData(UploadLeadDataRequest request, OnComplete? onComplete)
    {
        Host.Current.Log.Info("UpdateLeadData");
        Run(DoUploadLeadData(request, onComplete));
    }

    public IEnumerator DoUploadLeadData(UploadLeadDataRequest request, OnComplete? onComplete) =>
        WithPidAndNonce(request, onComplete);

    /// <summary>Asks for the leaderboards of an event.</summary>
    public sealed class EventLeadRequest : ProtoRequestPid<EventLeads>
    {
        public string? appName = Constants.appName;
        public string? eventId;

        protected override UrlBuilder Address() =>
            At(Constants.getOnlineEventsLeaderboardsPath)
                .addParams("app", appName)
                .addParams("res", "proto")
                .addParams("PlayerId", pid)
                .addParams("Eventid", eventId);
    }

    /// <summary>Reports the player's score in an event.</summary>
    public sealed class EventScoreUpdateRequest : ProtoRequestNonce<UpdateLeadResponse>
    {
        public string? eventId;
        public int s;
        public double s2;
        public string? name;
        public int rank;
        public string? countryFlag;
        public string? imageUrl;

        public int score1 => s;

        public double score2 => s2;

        protected override UrlBuilder Address() =>
            At(Constants.updateOnlineEventsPath)
                .addParams("app", app)
                .addParams("res", "proto")
                .addParams("PlayerId", pid)
                .addParams("Eventid", eventId)
                .addParams("Score1", score1)
                .addParams("Score2", score2)
                .addParams("player_name", name)
                .addParams("player_rank", rank)
                .addParams("player_flag", countryFlag)
                .addParams("imageUrl", imageUrl)
                .addParams("nonce", nonce);
    }

    /// <summary>Stores data that belongs to a score, such as a replay.</summary>
    public sealed class UploadLeadDataRequest : ProtoRequestNonce<StatusMessage>
    {
        public string? eventId;
        public string? dataId;
        public string? data;

        protected override string Body => data ?? "";

        protected override UrlBuilder Address() =>
            At(Constants.uploadLeadDataPath)
                .addParams("gameName", app)
                .addParams("eventId", eventId)
                .addParams("playerId", pid)
                .addParams("DataId", dataId)
                .addParams("nonce", nonce);
    }
}
