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
    /// Whether progress may be synced: after the player has signed in, or always for a developer's fake player.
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
    /// Identifies the player's account without revealing its secret. Null if the player isn't signed in.
    /// </summary>
    public string? AccountDigest =>
        model switch
        {
            { facebookPlayerId: { Length: > 0 } id } => DigestOf(id),
            { applePlayerId: { Length: > 0 } id } => DigestOf(id),
            _ => null,
        };

    /// <summary>
    /// Whether the player has the coins and stars of a new player, and has never bought anything for real money.
    /// </summary>
    public bool hasNewPlayersMoney
    {
        get
        {
            PlayerModel newPlayer = NewRecord();
            bool hasSameAmounts = model.coins == newPlayer.coins && model.diamonds == newPlayer.diamonds;
            bool hasPurchases = model.purchases is { Count: > 0 };
            return hasSameAmounts && !hasPurchases;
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

    /// <summary>The game doesn't use this method.</summary>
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

    /// <summary>Whether the player already has the purchase with this receipt.</summary>
    public bool IsPurchaseConsumed(string purchaseToken) =>
        !string.IsNullOrEmpty(purchaseToken) && GetPurchases().Exists(purchase => purchase.receipt == purchaseToken);

    public List<InAppPurchaseDAO> GetPurchases() => model.purchases ??= [];

    private static string DigestOf(string account) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(account)));
}
