using Corvella.Framework;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>
/// Gets the player's messages, and gives the player the attached gifts. The game doesn't use this class.
/// </summary>
public sealed class VxServerMessages : BehaviourSingletonInit<VxServerMessages>
{
    private readonly VxMessageHandlerConfig.VxServerMessageHandlerBase defaultHandler = new();
    private Dictionary<string, VxMessageHandlerConfig.VxServerMessageHandlerBase> messageHandlers = [];

    public delegate void OnMessageExecuted();

    public event OnMessageExecuted? onMessageExecuted;

    public override void Init() => messageHandlers = VxMessageHandlerConfig.instance.GetHandlers();

    public void GetMessages(VxServerRequestsBackend.OnComplete? onComplete) =>
        VxServerRequestsBackend.instance?.GetMessagesForPlayer(new(), onComplete);

    public void ExecuteMessageAttachment(string key, ServerMessages.VxServerMessage.Attachment attachment)
    {
        VxDebug.DebugLog(key);
        messageHandlers.GetValueOrDefault(key, defaultHandler).Execute(attachment);
        onMessageExecuted?.Invoke();
    }
}
