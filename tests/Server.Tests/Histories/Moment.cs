namespace Corvella.Server.Tests;

/// <summary>Something that was played, and what the player had after it.</summary>
public sealed class Moment(Moment? before, Belongings has)
{
    public Belongings Has { get; } = has;

    /// <summary>It was taken back, as when a level is left before its first move.</summary>
    public bool IsUndone { get; private set; }

    /// <summary>What it was played on from, the latest first.</summary>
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

    /// <summary>Whether the player has had just the same, now or before.</summary>
    public bool Includes(Moment other) => Past.Prepend(this).Any(moment => moment.Has.Equals(other.Has));

    /// <summary>The earlier moment at which the player had just the same; all that came after it is undone then.</summary>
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
