namespace Corvella.Server.Tests;

/// <summary>One who plays, with an account of their own.</summary>
public sealed record Player(string Name)
{
    public string Account { get; } = ServerSettings.NewSecret();

    /// <summary>All that was played in this player's house, in the order in which it was.</summary>
    public List<Moment> Moments { get; } = [];
}
