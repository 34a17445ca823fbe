namespace Corvella.Server.Tests;

/// <summary>One who plays, with an account of their own.</summary>
public sealed record Player(string Name)
{
    public string Account { get; } = ServerSettings.NewSecret();

    /// <summary>All that was played in this player's house, in the order in which it was.</summary>
    public List<Moment> Moments { get; } = [];

    /// <summary>What the player had when nothing was played on from there; several where it was played apart.</summary>
    public IEnumerable<Belongings> Ends
    {
        get
        {
            List<Moment> valid = Moments.FindAll(static moment => !moment.IsUndone);
            IEnumerable<Moment> past = valid.SelectMany(static moment => moment.Past).Distinct();

            // By what they hold: the same level may have been won with the same coins on two computers.
            return valid.Select(static moment => moment.Has).Except(past.Select(static moment => moment.Has));
        }
    }
}
