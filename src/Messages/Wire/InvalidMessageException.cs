using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>The bytes of a message don't fit its type. The text names the message and the field.</summary>
public sealed class InvalidMessageException(string message, Exception? cause = null) : ProtoException(message, cause);
