namespace Corvella.Server.Tests;

/// <summary>Something that was played, and what the player had after it.</summary>
public sealed class Moment(Moment? before, Belongings has)
{
    /// <summary>What it was played on from; null for a game's beginning.</summary>
    public Moment? Before { get; } = before;

    public Belongings Has { get; } = has;

    /// <summary>It was taken back, as when a level is left before its first move.</summary>
    public bool IsUndone { get; private set; }

    /// <summary>The earlier moment at which the player had just the same; all that came after it is undone then.</summary>
    public Moment? GoBackTo(Belongings has)
    {
        Moment? same = Before;
        while (same?.Has.Equals(has) == false)
        {
            same = same.Before;
        }

        for (Moment? undone = this; same is not null && undone != same; undone = undone!.Before)
        {
            undone!.IsUndone = true;
        }

        return same;
    }
}
