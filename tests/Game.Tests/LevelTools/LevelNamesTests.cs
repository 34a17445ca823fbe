using Corvella.Game.Tests.Match3.Levels;
using VxMatch3;

namespace Corvella.Game.Tests.LevelTools;

/// <summary>How commands answer a level name that doesn't exist.</summary>
public class LevelNamesTests
{
    [Theory]
    [InlineData("levels", "play", "{levels}", "1", "hegde")]
    [InlineData("levels", "soak", "{levels}", "1", "hegde")]
    [InlineData("levels", "budgets", "{levels}", "1", "hegde")]
    [InlineData("levels", "pictures", "{levels}", "nowhere", "hegde")]
    [InlineData("--data", "nowhere", "--level", "hegde-maze")]
    public void A_mistyped_level_name_is_refused_with_the_nearest_real_name(params string[] words)
    {
        TextWriter realError = Console.Error;
        using StringWriter said = new();
        Console.SetError(said);
        try
        {
            int exitCode = Program.Main([
                .. words.Select(static word => word.Replace("{levels}", ShippedLevelTests.Folder)),
            ]);
            Assert.Equal(2, exitCode);
        }
        finally
        {
            Console.SetError(realError);
        }

        Assert.Contains("hedge-maze", said.ToString());
    }
}
