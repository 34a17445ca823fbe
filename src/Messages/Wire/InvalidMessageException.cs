using ProtoBuf;

namespace ProtoModels.Wire;

/// <summary>A message does not fit its type; the text names the message and the field.</summary>
public sealed class InvalidMessageException(string message, Exception? cause = null) : ProtoException(message, cause);
