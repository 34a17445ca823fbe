using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>The paths of the backend's requests. The backend's address and keys are in the file of services.</summary>
public sealed class VxServerConstants
{
    private static readonly VxServerConstants Defaults = new();

    public string appName = "";

    /// <summary>The version of the leaderboards that get the scores.</summary>
    public int leadVersion;
    public int maxEntriesPerLead = 5;

    // The paths, relative to the base address.
    public string nonceUrlPath = "client/nonce";
    public string timeUrlPath = "client/time";
    public string leadUrlPath = "comp/lead";
    public string updateUrlPath = "comp/update";
    public string getIdUrlPath = "users/getId";
    public string getPrizesUrlPath = "comp/getPrizes";
    public string ackPrizesUrlPath = "comp/ackPrizes";
    public string getActiveCompetitionUrlPath = "comp/active";
    public string getCloudSyncUrlPath = "cs/get";
    public string updateCloudSyncUrlPath = "cs/update";
    public string FBLoginUrlPath = "login/fb";
    public string FBInvitableFriendsPath = "facebook/getInvitableFriends";
    public string PlayerProfilePath = "facebook/getPlayerProfile";
    public string FBPlayingFriendsPath = "facebook/getPlayingFriends";
    public string PlayerGetMessagesPath = "messages/getMessages";
    public string MarkMessageReadPath = "messages/markAsRead";
    public string getFriendProfilesPath = "cs/getProfiles";
    public string getSegmentedLeaderboards = "comp/segmentedLead";
    public string verifyInAppPurchases = "ia/play/verify";
    public string exchangeCurrencyPath = "ia/exchange";
    public string getOnlineEventsPath = "getonlineevents";
    public string getOnlineEventsLeaderboardsPath = "geteventslead";
    public string updateOnlineEventsPath = "updatechallengescore";
    public string likeReplayPath = "likereplay";
    public string getPositionPath = "getposition";
    public string getPlayerPositionList = "comp/getPositions";
    public string uploadLeadDataPath = "savedata";
    public string getAppMessagesPath = "getMessage";
    public string getEventMessagesPath = "messageforevent";
    public string updateAppMessagesPath = "updateMessage";
    public string createUserChallengePath = "createuserchallenge";
    public string getUserChallengePath = "getuserchallenge";
    public string getChallengesForPlayerPath = "getchallengesforplayer";
    public string userChallengeReportScorePath = "uploadleaderboard";
    public string likeUserChallengesPath = "setlikelevel";
    public string rateUserChallengesPath = "setratinglevel";
    public string getSingleChallengePath = "getchallengefromid";
    public string userChallengeIncrementDownloadCountPath = "incDownloadCount";
    public string createChallengeReportPath = "createchallengereport";

    public static VxServerConstants instance =>
        Host.Current.Assets.Load<VxServerConstants>("VxServerAssets/VxServerConstants") ?? Defaults;

    public string? urlBase => Services.instance.urlBase;

    public string? publicKey => Services.instance.publicKey;

    public string? privateKey => Services.instance.privateKey;

    public string verifyInAppPurchasesUrl => urlBase + verifyInAppPurchases;
}
