using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>Sells a pack of an in-game powerup to a player who has none left.</summary>
public sealed partial class BuyPowerupDialog : Component
{
    private InitArguments initArguments;

    public static BuyPowerupDialog? instance => NavigationManager.instance?.GetObject<BuyPowerupDialog>();

    public static void Show(PowerupsDB.PowerupDefinition powerup, Action<bool>? onSuccess)
    {
        if (instance is not { } dialog)
        {
            onSuccess?.Invoke(false);
            return;
        }

        dialog.Init(new InitArguments(powerup, onSuccess));
        NavigationManager.instance?.SoftenChange();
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
        price.Show(powerup.buyPrice);
    }

    public void Hide()
    {
        if (Object.ActiveSelf)
        {
            NavigationManager.instance?.SoftenChange();
            VxUtil.Hide(this);
            initArguments = default;
        }
    }

    public void ButtonCallback_OnPressed()
    {
        PowerupsDB.PowerupDefinition powerup = initArguments.powerup;
        if (!VxPlayerSettings.instance.walletManager.TryBuy(powerup.buyPrice, Give))
        {
            OnComplete(success: false);
            Hide();
            CurrencyPurchaseDialog.OfferCoins();
            return;
        }

        OnComplete(success: true);
        Hide();
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);

        void Give() => powerup.ownedCount += powerup.buyQuanitty;
    }

    /// <summary>Closes the dialog without a sound, since the button plays one.</summary>
    public void ButtonCallback_OnHide()
    {
        OnComplete(success: false);
        Hide();
    }

    public void OnComplete(bool success) => initArguments.onSuccess?.Invoke(success);

    /// <param name="onSuccess">Called with true after the purchase, otherwise with false.</param>
    public readonly record struct InitArguments(PowerupsDB.PowerupDefinition powerup, Action<bool>? onSuccess);
}
