using ProtoModels;

namespace Corvella.Backend;

/// <content>The player's prizes from finished competitions. This game has no competitions.</content>
public sealed partial class VxServerRequestsBackend
{
    public void GetPrizes(GetPrizesRequest request, OnComplete? onComplete) => Ask("GetPrizes", request, onComplete);

    public void GetCombinationPrizes(GetPrizesRequestCombinationLead request, OnComplete? onComplete) =>
        Ask("GetPrizes", request, onComplete);

    public void AckPrizes(AckPrizesRequest request, OnComplete? onComplete) => Ask("AckPrizes", request, onComplete);

    /// <summary>Asks for the prizes that the player has won on plain leaderboards.</summary>
    public sealed class GetPrizesRequest : StandingsRequest<Lead>
    {
        public string? leadType;

        protected override UrlBuilder Address() =>
            Standings(Constants.getPrizesUrlPath)
                .addParams("leadTotalEntries", leadTotalEntries)
                .addParams("leadType", leadType);
    }

    /// <summary>Asks for the prizes that the player has won on combined leaderboards.</summary>
    public sealed class GetPrizesRequestCombinationLead : StandingsRequest<CombinationLeads>
    {
        public string? leadType;

        protected override UrlBuilder Address() =>
            Standings(Constants.getPrizesUrlPath)
                .addParams("leadTotalEntries", leadTotalEntries)
                .addParams("maxEntriesPerLead", Constants.maxEntriesPerLead)
                .addParams("leadType", leadType);
    }

    /// <summary>Reports that the game has received the prizes.</summary>
    public sealed class AckPrizesRequest : ProtoRequestPid<StatusMessage>
    {
        protected override UrlBuilder Address() => ForPlayer(Constants.ackPrizesUrlPath);
    }
}
