using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Backend;

/// <summary>A broken file of services is told, and gives no key away.</summary>
public sealed class ServicesFileTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        host.Dispose();
        File.Delete(file);
    }

    [Theory]
    [InlineData("\"urlBase\": \"http://example.invalid/\"", "https://")]
    [InlineData("\"urlbase\": \"https://example.invalid/\"", "urlbase")]
    [InlineData("\"urlBase\": 5", "urlBase")]
    [InlineData("urlBase", "invalid")]
    public void A_broken_file_is_told_by_name_and_line_without_its_keys_and_the_game_stays_offline(
        string line,
        string reason
    )
    {
        File.WriteAllText(file, $"{{ \"publicKey\": \"pub\", \"privateKey\": \"hush\",\n{line} }}");

        Services.Load(file);

        string told = Assert.Single(host.Log.Recent).Text;
        Assert.StartsWith($"{file}(2): ", told);
        Assert.Contains(reason, told);
        Assert.DoesNotContain("hush", told);
        Assert.False(Services.instance.HasBackend);
    }
}
