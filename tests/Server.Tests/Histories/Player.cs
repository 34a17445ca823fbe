namespace Corvella.Server.Tests;

/// <summary>One who plays, with an account of their own.</summary>
public sealed record Player(string Name)
{
    public string Account { get; } = ServerSettings.NewSecret();

    /// <summary>All that was played in this player's house, in the order in which it was.</summary>
    public List<Moment> Moments { get; } = [];

    /// <summary>The latest of them that has reached the server.</summary>
    public Moment? Sent { get; set; }

    /// <summary>From which nothing was played on; several where it was played apart.</summary>
    public List<Moment> LastMoments
    {
        get
        {
            List<Moment> valid = Moments.FindAll(static moment => !moment.IsUndone);
            return [.. valid.Except(valid.SelectMany(static moment => moment.Past))];
        }
    }
}
