using System.Text;
using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Game.Tests.Persistence;

/// <summary>How saves are written and read: in a file, with a copy in the preferences.</summary>
public sealed class FileLayerTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_save_is_written_both_to_its_file_and_to_the_preferences()
    {
        VxFileIO.instance.Write("a.bytes", [1, 2]);
        VxFileIO.instance.Write("a.bytes", [3, 4, 5]);
        Assert.Equal("AwQF", host.Preferences.Get("a.bytes"));
        Assert.Equal([3, 4, 5], host.Data.Read("a.bytes"));
        Assert.Equal([3, 4, 5], VxFileIO.instance.Read("a.bytes"));
    }

    [Fact]
    public void A_save_is_read_from_the_preferences_or_from_its_file_if_they_have_no_copy()
    {
        host.Data.Write("a.bytes", [7]);
        Assert.Equal([7], VxFileIO.instance.Read("a.bytes"));
        host.Preferences.Set("a.bytes", "");
        Assert.Empty(VxFileIO.instance.Read("a.bytes")!);
        host.Preferences.Set("a.bytes", "no Base64!");
        Assert.Null(VxFileIO.instance.Read("a.bytes"));
        Assert.Null(VxFileIO.instance.FileReadStream("a.bytes"));
        Assert.True(VxFileIO.instance.FileExists("a.bytes"));
        Assert.Contains(host.Log.Recent, line => line.Text.StartsWith("PROBLEM WITH LOADING a.bytes "));
    }

    [Fact]
    public void Texts_are_saved_as_they_are_in_their_file_and_in_the_preferences()
    {
        VxFileIO.instance.Write("id.txt", "Grüße");
        Assert.Equal("Grüße", host.Preferences.Get("id.txt"));
        Assert.Equal(Encoding.UTF8.GetBytes("Grüße"), host.Data.Read("id.txt"));
        host.Preferences.Remove("id.txt");
        Assert.Equal("Grüße", VxFileIO.instance.ReadText("id.txt"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("/tmp/a")]
    [InlineData("../a")]
    [InlineData("..")]
    [InlineData("a\\b")]
    [InlineData("c:a")]
    public void No_name_of_a_save_leads_out_of_the_data_folder(string name)
    {
        Assert.False(ProtoIO.SaveToFile(name, new Pid()));
        Assert.False(ProtoIO.LoadFromFile<Pid>(name, out _));
        Assert.False(host.Preferences.Has(name));
    }

    [Fact]
    public void Messages_are_read_back_from_files_and_Base64_texts()
    {
        Assert.True(ProtoIO.SaveToFile("pid.bytes", new Pid { pid = "7" }));
        Assert.True(ProtoIO.LoadFromFile("pid.bytes", out Pid? loaded));
        Assert.Equal("7", loaded.pid);
        Assert.True(ProtoIO.LoadFromBase64String(ProtoIO.SerializeToByte64(loaded), out Pid? decoded));
        Assert.Equal("7", decoded.pid);
        Assert.True(ProtoIO.LoadFromBase64String<Pid>("", out _));
        Assert.False(ProtoIO.LoadFromBase64String<Pid>("?", out _));
        Assert.False(ProtoIO.LoadFromBase64String<Pid>(null, out _));
        Assert.Null(ProtoIO.Clone<Pid>(null));
    }

    [Fact]
    public void A_message_that_cant_be_encoded_leaves_its_file_unchanged()
    {
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { coins = 5 });
        PlayerModel wrong = new() { handedness = (HandednessSettings)2 };
        Assert.False(ProtoIO.SaveToFile("player.bytes", wrong));
        Assert.Null(ProtoIO.Clone(wrong));
        Assert.True(ProtoIO.LoadFromFile("player.bytes", out PlayerModel? kept));
        Assert.Equal(5, kept.coins);
        Assert.Contains(host.Log.Recent, line => line.Text.Contains("player.bytes can't be saved"));
    }

    [Fact]
    public void Saves_for_the_cloud_go_through_the_cloud_syncs_own_file_layer()
    {
        CountingSync sync = new SceneObject("Sync").Add<CountingSync>();
        VxFileIOCloudSync.instance = sync;
        ProtoIO.SaveToFile("pid.bytes", new Pid());
        Assert.Equal(0, sync.Layer.Writes);
        ProtoIO.SaveToFileCS("pid.bytes", new Pid());
        Assert.Equal(1, sync.Layer.Writes);
    }

    /// <summary>A cloud sync with its own file layer.</summary>
    private sealed class CountingSync : VxFileIOCloudSync
    {
        public CountingLayer Layer { get; } = new();

        public override VxFileIO GetDefaultFileIO() => Layer;
    }

    /// <summary>A file layer that only counts writes.</summary>
    private sealed class CountingLayer : VxFileIO
    {
        public int Writes { get; private set; }

        public override void Write(string path, byte[] bytes) => Writes++;
    }
}
