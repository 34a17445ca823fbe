using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Game.Tests.Persistence;

/// <summary>Each save is in a file, and has a copy in the preferences. These tests damage one or both.</summary>
public class DamagedSavesTests
{
    /// <summary>A player's record with a value that doesn't exist.</summary>
    private static readonly byte[] Damaged = [0x98, 0x05, 0x02];

    private static int FirstCoins => ConfigBase.instance.initialCoins;

    [Fact]
    public void A_save_is_read_from_its_file_if_the_copy_in_the_preferences_is_damaged()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Preferences.Set("player.bytes", "no Base64!");
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.Equal("no Base64!"u8.ToArray(), host.Data.Read("player.bytes.unreadable"));
    }

    [Fact]
    public void An_unreadable_save_is_kept_aside_and_reported()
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
    public void A_damaged_save_file_is_kept_aside_even_if_the_copy_in_the_preferences_is_whole()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Data.Write("player.bytes", Damaged);
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(Damaged, host.Data.Read("player.bytes.unreadable"));
    }

    [Fact]
    public void An_empty_copy_in_the_preferences_doesnt_replace_a_whole_save_file()
    {
        using HeadlessHost host = new();
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 4321 });
        host.Preferences.Set("player.bytes", "");
        Assert.Equal(4321, VxPlayerSettings.instance.Model.coins);
        Assert.NotEmpty(VxFileIO.instance.Read("player.bytes")!);
    }

    [Fact]
    public void A_save_whose_copies_are_both_empty_is_reported_lost_and_the_player_starts_with_money()
    {
        using HeadlessHost host = new();
        VxFileIO.instance.Write("player.bytes", []);
        Assert.Equal(FirstCoins, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(["player.bytes"], SaveFiles.Lost);
    }

    [Fact]
    public void If_a_saves_copies_differ_the_preferences_are_used_and_the_file_is_kept_aside()
    {
        using HeadlessHost host = new();
        byte[] file = ProtoIO.SerializeToByteArray(new PlayerModel { version = 9, coins = 4321 })!;
        ProtoIO.SaveToFile("player.bytes", new PlayerModel { version = 9, coins = 7 });
        host.Data.Write("player.bytes", file);
        Assert.Equal(7, VxPlayerSettings.instance.Model.coins);
        Assert.Equal(file, host.Data.Read("player.bytes.other"));
    }

    [Fact]
    public void The_player_has_the_right_money_whichever_write_was_the_last_before_a_crash()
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
    public void The_game_starts_with_any_bytes_in_its_saves_and_keeps_unreadable_ones_aside()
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
    public void With_damaged_preferences_saves_are_read_from_their_files(string preferences)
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

    /// <summary>Performs only the given number of writes, and loses all later ones.</summary>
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
