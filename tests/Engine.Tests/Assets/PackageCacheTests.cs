using System.IO.Compression;
using System.Text;

namespace Corvella.Engine.Tests.Assets;

/// <summary>Downloaded packages are unpacked as a whole or not at all.</summary>
public sealed class PackageCacheTests : IDisposable
{
    private readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_package_can_be_unpacked_twice_and_leftovers_of_a_killed_game_are_removed()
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
