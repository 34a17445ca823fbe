using ProtoModels;

namespace Corvella.Backend;

/// <content>Messages to the player, from the game's makers and from other players. This game asks for none.</content>
public sealed partial class VxServerRequestsBackend
{
    public void GetAppMessagesRequest(AppMessagesRequest request, OnComplete? onComplete) =>
        ExecuteRequestWithPid(request, onComplete);

    public void UpdateAppMessagesRequest(UpdateAppMessageRead request, OnComplete? onComplete) =>
        ExecuteRequestWithPid(request, onComplete);

    public void GetMessagesForPlayer(VxServerPlayerMessages request, OnComplete? onComplete) =>
        AskOrRemember("messagesRequest", TimeSpan.FromMinutes(10), request, onComplete);

    public void MarkMessagesAsRead(VxServerMarkMessagesAsRead request, OnComplete? onComplete) =>
        Ask("markAsReadRequest", request, onComplete);

    /// <summary>Asks for the game's messages to the player.</summary>
    public sealed class AppMessagesRequest : ProtoRequestPid<MessageList>
    {
        protected override UrlBuilder Address() =>
            At(Constants.getAppMessagesPath).addParams("app", app).addParams("playerID", pid);
    }

    /// <summary>Tells that one of the game's messages was read.</summary>
    public sealed class UpdateAppMessageRead : ProtoRequestPid<StatusMessage>
    {
        public string? messageId;

        protected override UrlBuilder Address() =>
            At(Constants.updateAppMessagesPath).addParams("message_id", messageId).addParams("pid", pid);
    }

    /// <summary>Asks for the messages that wait for the player.</summary>
    public sealed class VxServerPlayerMessages : ProtoRequestPid<ServerMessages>
    {
        protected override UrlBuilder Address() => ForPlayer(Constants.PlayerGetMessagesPath);
    }

    /// <summary>Tells that some of the player's messages were read.</summary>
    public sealed class VxServerMarkMessagesAsRead : ProtoRequestPid<StatusMessage>
    {
        public string? requestIds;

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.MarkMessageReadPath).addParams("requestIds", requestIds);
    }
}
