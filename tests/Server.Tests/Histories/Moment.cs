namespace Corvella.Server.Tests;

/// <summary>What a player had after a change, and the moment before that change.</summary>
public sealed class Moment(Moment? before, Belongings has)
{
    public Belongings Has { get; } = has;

    /// <summary>Whether the change was taken back, as when a level is left before its first move.</summary>
    public bool IsUndone { get; private set; }

    /// <summary>The moments before this one, the latest first.</summary>
    public IEnumerable<Moment> Past
    {
        get
        {
            for (Moment? moment = before; moment is not null; moment = moment.Before)
            {
                yield return moment;
            }
        }
    }

    private Moment? Before => before;

    /// <summary>Whether the player had the same belongings at this moment or at an earlier one.</summary>
    public bool Includes(Moment other) => Past.Prepend(this).Any(moment => moment.Has.Equals(other.Has));

    /// <summary>
    /// Returns the last earlier moment with the same belongings, and marks all later moments as undone. Returns null if
    /// there is none.
    /// </summary>
    public Moment? GoBackTo(Belongings has)
    {
        Moment? same = Past.FirstOrDefault(moment => moment.Has.Equals(has));
        for (Moment? moment = this; same is not null && moment != same; moment = moment!.Before)
        {
            moment!.IsUndone = true;
        }

        return same;
    }
}
