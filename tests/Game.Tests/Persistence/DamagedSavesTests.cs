using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Game.Tests.Persistence;

/// <summary>Which copy of a damaged save is used, and what is kept aside.</summary>
public class DamagedSavesTests
{
    private static readonly byte[] Damaged = [0x98, 0x05, 0x02];

    private static int FirstCoins => ConfigBase.instance.initialCoins;

    [Fact]
    public void The_file_is_used_when_only_the_entry_is_damaged()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Preferences.Set("player.bytes", "no Base64!");
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.Equal("no Base64!"u8.ToArray(), host.Data.Read("player.bytes.unreadable"));
    }

    [Fact]
    public void What_cant_be_read_is_kept_aside_and_reported()
    {
        using HeadlessHost host = new();
        host.Data.Write("player.bytes.unreadable", [1]);
        host.Data.Write("player.bytes", Damaged);
        Assert.Equal(FirstCoins, VxPlayerSettings.instance.Model.coins);
        Assert.Equal([1], host.Data.Read("player.bytes.unreadable"));
        Assert.Equal(Damaged, host.Data.Read("player.bytes.unreadable2"));
        Assert.Contains(host.Log.Recent, line => line.Text.Contains("kept as player.bytes.unreadable2"));
    }

    [Fact]
    public void A_damaged_file_is_kept_aside_though_its_entry_is_whole()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Data.Write("player.bytes", Damaged);
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(Damaged, host.Data.Read("player.bytes.unreadable"));
    }

    [Fact]
    public void An_emptied_entry_does_not_beat_a_whole_file()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Preferences.Set("player.bytes", "");
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.NotEmpty(VxFileIO.instance.Read("player.bytes")!);
    }

    [Fact]
    public void A_record_of_which_both_copies_are_cut_off_is_told_as_lost_and_starts_with_money()
    {
        using HeadlessHost host = new();
        VxFileIO.instance.Write("player.bytes", []);
        Assert.Equal(FirstCoins, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(["player.bytes"], SaveFiles.Lost);
    }

    [Fact]
    public void Of_two_readable_copies_that_differ_the_entry_is_used_and_the_file_kept()
    {
        using HeadlessHost host = new();
        byte[] file = ProtoIO.SerializeToByteArray(new PlayerModel { version = 9, coins = 4321 })!;
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 7 });
        host.Data.Write("player.bytes", file);
        Assert.Equal(7, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(file, host.Data.Read("player.bytes.other"));
    }

    [Fact]
    public void The_player_has_money_whichever_write_was_the_last()
    {
        for (int writes = 0; writes < 14; writes++)
        {
            MemoryFolder disk = new();
            using (HeadlessHost host = new(data: new FailingFolder(disk, writes)))
            {
                VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, 1);
                VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, 1);
            }

            using HeadlessHost next = new(data: disk);
            Assert.InRange(VxPlayerSettings.instance.Model.coins, FirstCoins, FirstCoins + 2);
            Assert.Equal(ConfigBase.instance.initialStars, VxPlayerSettings.instance.Model.diamonds);
        }
    }

    [Fact]
    public void Any_bytes_in_the_files_let_the_game_start_and_stay_to_be_looked_at()
    {
        string[] names = ["player.bytes", "playerInventory.bytes", "preferences.json"];
        Random random = new(5);
        for (int i = 0; i < 300; i++)
        {
            MemoryFolder folder = new();
            byte[] noise = new byte[random.Next(40)];
            random.NextBytes(noise);
            string name = names[i % names.Length];
            folder.Write(name, noise);

            using HeadlessHost host = new(data: folder);
            bool isReadable = name switch
            {
                "player.bytes" => ProtoIO.LoadFromFile<PlayerModel>(name, out _),
                "playerInventory.bytes" => ProtoIO.LoadFromFile<OwnedItemsDAO>(name, out _),
                _ => false,
            };
            VxPlayerSettings.instance.SetName("Mara");
            PlayerInventory.instance.Add(VxMatch3.PowerupType.Hammer, 1);
            if (!isReadable)
            {
                Assert.Equal(noise, folder.Read(name + ".unreadable"));
            }
        }
    }

    [Theory]
    [InlineData("null")]
    [InlineData("{\"player.bytes\":")]
    public void Damaged_preferences_leave_the_files_to_read(string preferences)
    {
        MemoryFolder folder = new();
        using (HeadlessHost first = new(data: folder))
        {
            VxPlayerSettings.instance.SetName("Mara");
        }

        folder.Write("preferences.json", System.Text.Encoding.UTF8.GetBytes(preferences));
        using HeadlessHost host = new(data: folder);
        Assert.Equal("Mara", VxPlayerSettings.instance.GetName());
        Assert.NotNull(folder.Read("preferences.json.unreadable"));
    }

    /// <summary>Takes so many writes and loses all that follow.</summary>
    private sealed class FailingFolder(DataFolder disk, int writes) : DataFolder
    {
        private int left = writes;

        public override bool Exists(string name) => disk.Exists(name);

        public override byte[]? Read(string name) => disk.Read(name);

        public override void Write(string name, ReadOnlySpan<byte> content)
        {
            if (left-- > 0)
            {
                disk.Write(name, content);
            }
        }

        public override void Delete(string name) => disk.Delete(name);
    }
}
