using ProtoModels;

namespace Corvella.Backend;

/// <content>The player's friends, and the friends who can be invited. This game doesn't show friends.</content>
public sealed partial class VxServerRequestsBackend
{
    private static readonly TimeSpan FriendsCacheTime = TimeSpan.FromSeconds(30);

    public void GetFacebookInvites(FacebookInviteFriends request, OnComplete? onComplete) =>
        AskWithCache("inviteRequest", FriendsCacheTime, request, onComplete);

    public void GetFacebookPlayers(FacebookPlayingFriends request, OnComplete? onComplete) =>
        AskWithCache("playersRequest", FriendsCacheTime, request, onComplete);

    public void GetFriendProfiles(VxServerGetFriendProfiles request, OnComplete? onComplete) =>
        Ask("GetFriendProfiles", request, onComplete);

    /// <summary>Asks for the friends who can be invited.</summary>
    public sealed class FacebookInviteFriends : ProtoRequestPid<InvitableFriends>
    {
        public int pagesToFetch;

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.FBInvitableFriendsPath).addParams("pages", pagesToFetch);
    }

    /// <summary>Asks for the friends who also play this game.</summary>
    public sealed class FacebookPlayingFriends : ProtoRequestPid<InvitableFriends>
    {
        protected override UrlBuilder Address() => ForPlayer(Constants.FBPlayingFriendsPath);
    }

    /// <summary>Asks for the friends' profiles, with some of their files.</summary>
    public sealed class VxServerGetFriendProfiles : ProtoRequestPid<FriendsProfiles>
    {
        /// <summary>The names of the save files to get from each friend.</summary>
        public List<string> files = [];

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.getFriendProfilesPath).addParams("filename", files);
    }
}
