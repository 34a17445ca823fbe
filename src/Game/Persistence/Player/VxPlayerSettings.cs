using Corvella.Engine;
using Corvella.Framework;
using ProtoModels;

namespace Corvella.Persistence;

/// <summary>Owns the player record and the wallet over it, and saves the whole record after every change.</summary>
public sealed partial class VxPlayerSettings
{
    private const string FileName = "player.bytes";
    private const string NamelessPlayer = "You";

    /// <summary>Records up to this version have no volume of their own for the ambience.</summary>
    private const int LastVersionToMigrate = 7;

    private static readonly HostSlot<VxPlayerSettings> OfHost = new();

    private readonly bool isSavingSuspended;
    private PlayerModel model;

    private VxPlayerSettings()
        : this(new PlayerModel(), isSavingSuspended: false) { }

    /// <summary>A view of another record, which is never saved.</summary>
    public VxPlayerSettings(PlayerModel model)
        : this(model, isSavingSuspended: true) { }

    private VxPlayerSettings(PlayerModel model, bool isSavingSuspended)
    {
        this.model = model;
        this.isSavingSuspended = isSavingSuspended;
        walletManager = new WalletManager(model, Save);
    }

    public static VxPlayerSettings instance => OfHost.Value ?? MakeInstance();

    /// <summary>The record; another one takes its place when a sync has brought it, so don't keep it.</summary>
    public PlayerModel Model => model;

    public WalletManager walletManager { get; set; }

    public void Init()
    {
        ReloadModel();
        if (!isSavingSuspended)
        {
            FileIOChanges.instance.OnChange(ReloadModel);
        }
    }

    public void ReloadModel()
    {
        PlayerModel? loaded = SaveFiles.Load<PlayerModel>(FileName, mayBeEmpty: false);
        if (loaded is null || !ProtoIO.AreSame(loaded, model))
        {
            model = loaded ?? NewRecord();
        }

        if (loaded == null)
        {
            SaveLocally();
        }

        Migrate();
        walletManager.ReloadModel(model);
        if (loaded == null)
        {
            Save();
        }

        CheckShouldGiveExperience(save: false);
    }

    public void Save()
    {
        if (!isSavingSuspended)
        {
            ProtoIO.SaveToFileCS(FileName, model);
        }
    }

    public void ResetEverything()
    {
        model = NewRecord();
        Save();
        ReloadModel();
    }

    /// <summary>The player record inside a cloud snapshot, to look at; a copy of the present one when it has none.</summary>
    public VxPlayerSettings CreateFromData(CloudSyncData? snapshot) =>
        new(
            ProtoIO.LoadFromBase64String(snapshot.GetFile(FileName)?.data, out PlayerModel? stored)
                ? stored
                : ProtoIO.Clone(model) ?? new PlayerModel()
        );

    private static VxPlayerSettings MakeInstance()
    {
        // Known before it loads: saving asks the cloud sync, and that asks for the player's settings.
        VxPlayerSettings made = new();
        OfHost.Value = made;
        made.Init();
        return made;
    }

    private static PlayerModel NewRecord()
    {
        GameClock clock = Host.Current.Clock;
        ConfigBase config = ConfigBase.instance;
        PlayerModel record = new()
        {
            creationTime = clock.UtcNow.Ticks,
            mood = 0.5f,
            lastTimeMoodBoost = clock.Now.Ticks,
            version = config.initialPlayerVersion,
            musicVolume = config.initialVolumeLevel,
            sfxVolume = config.initialVolumeLevel,
            ambientVolume = config.initialVolumeLevel,
        };
        // In the record before it is first written: a game that dies right then must not leave a player without money.
        WalletManager wallet = new(record, onSave: null);
        wallet.SetCurrency(CurrencyType.coins, config.initialCoins);
        wallet.SetCurrency(CurrencyType.diamonds, config.initialStars);
        return record;
    }

    private void Migrate()
    {
        if (model.version <= LastVersionToMigrate)
        {
            model.version = ConfigBase.instance.initialPlayerVersion;
            model.ambientVolume = model.sfxVolume;
            SaveLocally();
        }
    }

    /// <summary>Past the cloud sync, which must not take this for a change by the player.</summary>
    private void SaveLocally() => ProtoIO.SaveToFile(FileName, model);
}
