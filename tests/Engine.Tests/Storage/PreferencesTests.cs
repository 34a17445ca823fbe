using System.Text;

namespace Corvella.Engine.Tests.Storage;

/// <summary>The small values that are kept by key, and their file.</summary>
public sealed class PreferencesTests
{
    [Fact]
    public void An_empty_preference_exists_but_a_missing_one_is_null()
    {
        MemoryFolder folder = new();
        Preferences first = new(folder, new Log());
        first.Set("empty", "");
        first.Save();

        Preferences second = new(folder, new Log());
        Assert.True(second.Has("empty"));
        Assert.Equal("", second.Get("empty"));
        Assert.Null(second.Get("absent"));
    }

    [Theory]
    [InlineData("23456", "23456")]
    [InlineData("-1.5E+300", "-1.5E+300")]
    [InlineData("true", "true")]
    [InlineData("""{ "a": ["b"] }""", """{ "a": ["b"] }""")]
    [InlineData("null", null)]
    public void A_preference_that_is_no_string_does_not_harm_the_others(string stored, string? text)
    {
        MemoryFolder folder = new();
        folder.Write("preferences.json", Encoding.UTF8.GetBytes($$"""{ "odd": {{stored}}, "vxuid.txt": "a" }"""));

        Preferences preferences = new(folder, new Log());

        Assert.Equal((text, "a"), (preferences.Get("odd"), preferences.Get("vxuid.txt")));
    }

    [Fact]
    public void An_unreadable_preferences_file_is_kept_aside_and_logged()
    {
        MemoryFolder folder = new();
        folder.Write("preferences.json", "{ half"u8);
        Log log = new();

        Preferences preferences = new(folder, log);
        preferences.Set("new", "1");
        preferences.Save();

        Assert.Equal("{ half", Encoding.UTF8.GetString(folder.Read("preferences.json.unreadable")!));
        Assert.Contains(log.Recent, entry => entry.Level == LogLevel.Error);
    }
}
