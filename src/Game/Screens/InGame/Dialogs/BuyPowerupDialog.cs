using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace VxMatch3;

/// <summary>Sells a pack of an in-game powerup to a player who has none left.</summary>
public sealed partial class BuyPowerupDialog : Component
{
    private InitArguments initArguments;

    public static BuyPowerupDialog? instance => NavigationManager.instance?.GetObject<BuyPowerupDialog>();

    public required Label titleLabel { get; init; }
    public required Label descriptionLabel { get; init; }
    public required Label priceLabel { get; init; }
    public required Label quantityLabel { get; init; }
    public required Label coinsLabel { get; init; }
    public required Image picture { get; init; }

    public static void Show(PowerupsDB.PowerupDefinition powerup, Action<bool>? onSuccess)
    {
        if (instance is not { } dialog)
        {
            onSuccess?.Invoke(false);
            return;
        }

        dialog.Init(new InitArguments(powerup, onSuccess));
        VxUtil.Show(dialog);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public void Init(InitArguments arguments)
    {
        initArguments = arguments;
        PowerupsDB.PowerupDefinition powerup = arguments.powerup;
        PowerupPictures.Show(powerup.type, picture);
        VxUtil.ChangeText(titleLabel, powerup.name);
        VxUtil.ChangeText(descriptionLabel, powerup.description);
        VxUtil.ChangeText(quantityLabel, string.Create(CultureInfo.InvariantCulture, $"x{powerup.buyQuanitty}"));
        VxUtil.ChangeText(priceLabel, powerup.buyPrice.cost);
        long coins = VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins);
        VxUtil.ChangeText(coinsLabel, VxFormat.FormatPrice(coins, rem: false));
    }

    public void Hide()
    {
        if (Object.ActiveSelf)
        {
            NavigationManager.instance?.SoftenChange();
            VxUtil.Hide(this);
        }
    }

    public void ButtonCallback_OnPressed()
    {
        PowerupsDB.PowerupDefinition powerup = initArguments.powerup;
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        bool canPay = wallet.CanBuyItemWithPrice(powerup.buyPrice);
        if (canPay)
        {
            powerup.ownedCount += powerup.buyQuanitty;
            wallet.BuyItem(powerup.buyPrice);
        }

        initArguments.onSuccess?.Invoke(canPay);
        Hide();
        if (canPay)
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        }
        else
        {
            Dialog.instance?.Show("You don't have enough coins.", "OK");
        }
    }

    public void ButtonCallback_OnHide()
    {
        initArguments.onSuccess?.Invoke(false);
        Hide();
        VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
    }

    public readonly record struct InitArguments(PowerupsDB.PowerupDefinition powerup, Action<bool>? onSuccess);
}
