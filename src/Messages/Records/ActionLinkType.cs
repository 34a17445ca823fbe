namespace ProtoModels;

/// <summary>Whether an advertisement leads to an app or to a publisher.</summary>
public enum ActionLinkType
{
    AppLink = 0,
    PublisherLink = 1,
}
