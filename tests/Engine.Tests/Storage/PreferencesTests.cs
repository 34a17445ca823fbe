using System.Text;

namespace Corvella.Engine.Tests.Storage;

/// <summary>The small values that are kept by key, and their file.</summary>
public sealed class PreferencesTests
{
    [Fact]
    public void An_empty_text_is_an_entry_and_an_absent_key_is_none()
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

    [Fact]
    public void A_number_is_read_as_its_text()
    {
        MemoryFolder folder = new();
        folder.Write("preferences.json", """{ "vxuid.txt": "a", "Grimbolt_UserId": 23456 }"""u8);

        Preferences preferences = new(folder, new Log());

        Assert.Equal(("a", "23456"), (preferences.Get("vxuid.txt"), preferences.Get("Grimbolt_UserId")));
    }

    [Fact]
    public void An_unreadable_file_is_kept_aside_and_told()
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
