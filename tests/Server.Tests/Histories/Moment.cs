namespace Corvella.Server.Tests;

/// <summary>Something that was played, and what the player had after it.</summary>
/// <param name="Before">What it was played on from; null for a game's beginning.</param>
/// <param name="Has">What the saves told then.</param>
public sealed record Moment(Moment? Before, Belongings Has)
{
    public bool IsOrFollows(Moment other) => this == other || Before?.IsOrFollows(other) == true;
}
