using VxMatch3;

namespace Corvella.Game.Tests.Match3.Search;

/// <summary>Which powerup a match makes.</summary>
public class MatchingTests
{
    /// <summary>Rows from top to bottom; one word for each match that is found.</summary>
    [Theory]
    [InlineData("rr", "")]
    [InlineData("rrr", "Unknown")]
    [InlineData("rrrgrrr", "Unknown Unknown")]
    [InlineData("rrrr", "VerticalRocket")]
    [InlineData("r/r/r/r", "HorizontalRocket")]
    [InlineData("rrrrr", "DiscoBall")]
    [InlineData("rr/rr", "SeekingMissle")]
    [InlineData("rrr/rrr", "SeekingMissle")]
    [InlineData("rrr / rrr", "SeekingMissle")]
    [InlineData("rrrr/rr  ", "VerticalRocket")]
    [InlineData("rrr/r  /r  ", "Bomb")]
    [InlineData("rrrr/ r  / r  ", "Bomb")]
    [InlineData("rrr/rrr/rrr", "Bomb")]
    [InlineData("rrrrr/  r  /  r  ", "DiscoBall")]
    public void The_shape_of_a_match_decides_its_powerup(string picture, string powerups)
    {
        using PictureBoard board = new(picture.Split('/'));
        Matches matches = board.Game.board.findMatches.FindAllMatches();
        Assert.Equal(powerups, string.Join(' ', matches.islands.Select(island => island.powerupToCreate)));
    }
}
