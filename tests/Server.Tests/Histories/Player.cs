namespace Corvella.Server.Tests;

/// <summary>A player with an account.</summary>
public sealed record Player(string Name)
{
    public string Account { get; } = ServerSettings.NewSecret();

    /// <summary>Each change to the player's belongings, in the order of play.</summary>
    public List<Moment> Moments { get; } = [];

    /// <summary>The latest of these moments that was uploaded.</summary>
    public Moment? Sent { get; set; }

    /// <summary>
    /// The moments from which nobody played on. There are several if two computers were played on without a sync.
    /// </summary>
    public List<Moment> LastMoments
    {
        get
        {
            List<Moment> valid = Moments.FindAll(static moment => !moment.IsUndone);
            return [.. valid.Except(valid.SelectMany(static moment => moment.Past))];
        }
    }
}
