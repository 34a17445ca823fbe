using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

/// <summary>Without a graphics card, as here, only what has changed is drawn.</summary>
[Collection(OwnWindow.Collection)]
public sealed class DrawingTests
{
    /// <summary>The bench's "redraws" is the long run of this.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_screen_shows_what_a_whole_redraw_would(bool inLevel)
    {
        using RedrawnPlay play = new(seed: 1, inLevel);
        play.Run(20);
    }
}
