using Corvella.Game.Tests.Match3.Levels;
using VxMatch3;

namespace Corvella.Game.Tests.LevelTools;

/// <summary>What becomes of a mistyped level.</summary>
public class LevelNamesTests
{
    [Theory]
    [InlineData("levels", "play", "{levels}", "1", "hegde")]
    [InlineData("levels", "soak", "{levels}", "1", "hegde")]
    [InlineData("levels", "budgets", "{levels}", "1", "hegde")]
    [InlineData("levels", "pictures", "{levels}", "nowhere", "hegde")]
    [InlineData("--data", "nowhere", "--level", "hegde-maze")]
    public void A_mistyped_name_is_refused_with_the_nearest(params string[] words)
    {
        TextWriter usual = Console.Error;
        using StringWriter said = new();
        Console.SetError(said);
        try
        {
            Assert.Equal(
                2,
                Program.Main([.. words.Select(static w => w.Replace("{levels}", ShippedLevelTests.Folder))])
            );
        }
        finally
        {
            Console.SetError(usual);
        }

        Assert.Contains("hedge-maze", said.ToString());
    }
}
