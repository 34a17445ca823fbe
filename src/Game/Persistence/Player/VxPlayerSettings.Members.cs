using System.Security.Cryptography;
using System.Text;
using Corvella.Framework;
using ProtoModels;

namespace Corvella.Persistence;

public sealed partial class VxPlayerSettings
{
    public bool isMusicOff
    {
        get => model.musicOff;
        set
        {
            model.musicOff = value;
            Save();
            ConfigBase.SetAudioMixerValues(isMusicOff, isSoundFXOff);
        }
    }

    public bool isSoundFXOff
    {
        get => model.sfxOff;
        set
        {
            model.sfxOff = value;
            Save();
            ConfigBase.SetAudioMixerValues(isMusicOff, isSoundFXOff);
        }
    }

    /// <summary>
    /// Whether progress may be synced. The player allows it by signing in; a developer's fake player needn't.
    /// </summary>
    public bool canCloudSync
    {
        get => model.canCloudSync || ConfigBase.instance.isFakePlayerIdOn;
        set
        {
            model.canCloudSync = value;
            Save();
        }
    }

    /// <summary>
    /// Identifies the account that is signed in without revealing its secret; null if nobody is signed in.
    /// </summary>
    public string? AccountDigest =>
        model switch
        {
            { facebookPlayerId: { Length: > 0 } id } => DigestOf(id),
            { applePlayerId: { Length: > 0 } id } => DigestOf(id),
            _ => null,
        };

    /// <summary>
    /// Whether the player has exactly a new player's coins and stars, and has never bought anything for real money.
    /// </summary>
    public bool hasNewPlayersMoney
    {
        get
        {
            PlayerModel fresh = NewRecord();
            return (model.coins, model.diamonds) == (fresh.coins, fresh.diamonds) && model.purchases is null or [];
        }
    }

    public PlayerModel.GivenGiftsData givenGifts => model.givenGiftsData ??= new();

    public List<PlayerModel.UsageData> usageDataList => model.usageDataList ??= [];

    public string GetName() => string.IsNullOrEmpty(model.name) ? NamelessPlayer : model.name;

    public void SetName(string name)
    {
        model.name = name;
        Save();
    }

    public void SetEnergy(float energy, DateTime lastTimeTookEnergy)
    {
        model.energy = energy;
        model.lastTimeTookEnergy = lastTimeTookEnergy.Ticks;
        Save();
    }

    /// <summary>The game doesn't use it: it doesn't count used lives.</summary>
    public void IncreaseSessionCoins(int amount)
    {
        if (usageDataList.Count > 0)
        {
            usageDataList[^1].coinsUsed += amount;
            Save();
        }
    }

    public void AddPurchase(InAppPurchaseDAO? purchase)
    {
        if (purchase != null)
        {
            GetPurchases().Add(purchase);
            Save();
        }
    }

    public bool IsPurchaseConsumed(string purchaseToken) =>
        !string.IsNullOrEmpty(purchaseToken) && GetPurchases().Exists(purchase => purchase.receipt == purchaseToken);

    public List<InAppPurchaseDAO> GetPurchases() => model.purchases ??= [];

    private static string DigestOf(string account) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(account)));
}
