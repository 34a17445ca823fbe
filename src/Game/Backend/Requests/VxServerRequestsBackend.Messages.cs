using ProtoModels;

namespace Corvella.Backend;

/// <content>Messages to the player from the developers and from other players. This game doesn't use them.</content>
public sealed partial class VxServerRequestsBackend
{
    public void GetAppMessagesRequest(AppMessagesRequest request, OnComplete? onComplete) =>
        ExecuteRequestWithPid(request, onComplete);

    public void UpdateAppMessagesRequest(UpdateAppMessageRead request, OnComplete? onComplete) =>
        ExecuteRequestWithPid(request, onComplete);

    public void GetMessagesForPlayer(VxServerPlayerMessages request, OnComplete? onComplete) =>
        AskWithCache("messagesRequest", TimeSpan.FromMinutes(10), request, onComplete);

    public void MarkMessagesAsRead(VxServerMarkMessagesAsRead request, OnComplete? onComplete) =>
        Ask("markAsReadRequest", request, onComplete);

    /// <summary>Asks for the game's messages to the player.</summary>
    public sealed class AppMessagesRequest : ProtoRequestPid<MessageList>
    {
        protected override UrlBuilder Address() =>
            At(Constants.getAppMessagesPath).addParams("app", app).addParams("playerID", pid);
    }

    /// <summary>Reports that the player has read one of the game's messages.</summary>
    public sealed class UpdateAppMessageRead : ProtoRequestPid<StatusMessage>
    {
        public string? messageId;

        protected override UrlBuilder Address() =>
            At(Constants.updateAppMessagesPath).addParams("message_id", messageId).addParams("pid", pid);
    }

    /// <summary>Asks for the player's messages.</summary>
    public sealed class VxServerPlayerMessages : ProtoRequestPid<ServerMessages>
    {
        protected override UrlBuilder Address() => ForPlayer(Constants.PlayerGetMessagesPath);
    }

    /// <summary>Reports that the player has read some messages.</summary>
    public sealed class VxServerMarkMessagesAsRead : ProtoRequestPid<StatusMessage>
    {
        public string? requestIds;

        protected override UrlBuilder Address() =>
            ForPlayer(Constants.MarkMessageReadPath).addParams("requestIds", requestIds);
    }
}
