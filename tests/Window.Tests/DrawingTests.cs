using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

/// <summary>Without a graphics card, as in these tests, only the changed parts of the window are drawn.</summary>
[Collection(OwnWindow.Collection)]
public sealed class DrawingTests
{
    /// <summary>The bench's "redraws" is a longer run of the same kind.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Redrawing_only_what_has_changed_looks_the_same_as_redrawing_everything(bool inLevel)
    {
        using RedrawnPlay play = new(seed: 1, inLevel);
        play.Run(20);
    }
}
