using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>A booster that may be taken into the level; one that the player doesn't own leads to the shop.</summary>
public sealed class PreGameDialogBoosterItem : Component
{
    private readonly Image image = new() { KeepsShape = true };
    private readonly SceneObject chosenCard = Ui.Node("Chosen", UiBox.Fill(), new Image("ui/button-green"));
    private readonly SceneObject tick = Looks.Icon("ui/tick", UiBox.TopRight(80, 80, left: -18, down: -18));
    private readonly SceneObject ownedStyle = Looks.Badge("", UiBox.BottomRight(160, 124, left: -44, up: -34));
    private readonly SceneObject notOwnedStyle = Looks.Icon("ui/plus", UiBox.BottomRight(84, 84, left: -12, up: -14));
    private readonly SceneObject arrowAnimation = Looks.BobbingArrow(UiBox.Top(64, 64, down: -22, right: -66));
    private bool wasStagePlayed;

    public BoosterConfig config { get; private set; } = new();

    /// <summary>Chosen to go along.</summary>
    public bool active { get; private set; }

    public long owned => PlayerInventory.instance.OwnedCount(config.boosterType);

    public static SceneObject Create()
    {
        PreGameDialogBoosterItem item = new();
        return Ui.Node(
            "Booster",
            UiBox.Middle(190, 214),
            item,
            Looks.SoundingButton(item.ButtonCallback_OnClick),
            new Image("ui/card") { HasShadow = true },
            item.chosenCard,
            Ui.Node("Icon", UiBox.Middle(146, 146, up: 12), item.image),
            item.ownedStyle,
            item.notOwnedStyle,
            item.tick,
            item.arrowAnimation
        );
    }

    /// <param name="booster">It starts as not chosen.</param>
    /// <param name="wasStagePlayed">Who has failed before is pointed to the boosters that could help.</param>
    public void Init(BoosterConfig booster, bool wasStagePlayed)
    {
        (config, active, this.wasStagePlayed) = (booster, false, wasStagePlayed);
        image.Sprite = PowerupPictures.Of(booster.chipType);
        Show();
    }

    public void ButtonCallback_OnClick()
    {
        if (owned <= 0)
        {
            CurrencyPurchaseDialog.Open();
            return;
        }

        active = !active;
        Show();
    }

    private void Show()
    {
        ownedStyle.GetInChildren<Label>(includeInactive: true)!.Text = $"x{owned}";
        ownedStyle.SetActive(owned > 0);
        notOwnedStyle.SetActive(owned <= 0);
        arrowAnimation.SetActive(owned > 0 && !active && wasStagePlayed);
        chosenCard.SetActive(active);
        tick.SetActive(active);
    }
}
