namespace Corvella.Engine.Tests.Storage;

public sealed class DiskFolderTests : IDisposable
{
    private readonly DirectoryInfo place = Directory.CreateTempSubdirectory();

    public void Dispose() => place.Delete(recursive: true);

    [Fact]
    public void One_game_at_a_time_has_the_folder()
    {
        using (IDisposable? first = new DiskFolder(place.FullName).Claim())
        {
            Assert.NotNull(first);
            Assert.Null(new DiskFolder(place.FullName).Claim());
        }

        using IDisposable? next = new DiskFolder(place.FullName).Claim();
        Assert.NotNull(next);
    }
}
