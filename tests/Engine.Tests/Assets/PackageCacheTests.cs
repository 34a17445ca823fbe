using System.IO.Compression;
using System.Text;

namespace Corvella.Engine.Tests.Assets;

/// <summary>Packages are kept whole, whoever asks for them when.</summary>
public sealed class PackageCacheTests : IDisposable
{
    private readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_package_that_is_fetched_twice_at_once_is_there_for_both_and_replaces_what_a_killed_game_had_begun()
    {
        Directory.CreateDirectory(folder.PathOf("unfinished", "half"));
        PackageCache cache = new(folder.Path);
        string target = cache.FolderOf("https://example.com/attic.zip");
        cache.Unpack(ZipWith("room.json"), target);
        cache.Unpack(ZipWith("room.json"), target);
        Assert.Equal([target], Directory.GetDirectories(folder.Path));
        Assert.Equal([Path.Combine(target, "room.json")], Directory.GetFiles(target));
    }

    private static MemoryStream ZipWith(string name)
    {
        MemoryStream zip = new();
        using (ZipArchive archive = new(zip, ZipArchiveMode.Create, leaveOpen: true))
        {
            using Stream entry = archive.CreateEntry(name).Open();
            entry.Write(Encoding.UTF8.GetBytes("{}"));
        }

        return zip;
    }
}
